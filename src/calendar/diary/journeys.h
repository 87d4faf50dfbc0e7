#pragma once

enum class DiarySession;

/// What a journey before an away match does to the fitness of a player of 25, or takes from it.
float FitnessFromJourney(DiarySession travel);
