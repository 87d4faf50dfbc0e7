#pragma once

/// From April, when the academy's manager has chosen among the second year, to the new intake, everybody joins the
/// first, which is about to move up: the second is about to leave.
int YearOfNewcomer(int scholarYear);
