#pragma once

/// Between the season's end and the new intake, everybody joins the first year, which is about to move up: the second
/// is about to leave.
int YearOfNewcomer(int scholarYear);
