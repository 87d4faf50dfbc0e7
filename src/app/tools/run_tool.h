#pragma once

struct Options;

/// Shows, drives or wanders, as the options say. False when it has found something wrong.
bool RunTool(const Options& options);
