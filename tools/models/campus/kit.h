#pragma once
// The model maker's box of parts. Fronts face -z, and sizes are given as the reach from the middle to the edges.

#include "tools/models/campus/site.h"

namespace campus
{
// houses.cpp
enum class Style { Cabin, Timber, Brick, White, Glass };
enum class Roof { Flat, Gable, Solar, Garden, Bare };
/// With a door and a band of the club's colour, its corners rounded by `radius`. Gives its roof.
Site House(Site site, Spot reach, int storeys, Style style, Roof roof = Roof::Flat, float radius = 0);
/// Under a barrel vault that runs from front to back.
void Hall(Site site, Spot reach, float eaves, Coat roof);
void AirDome(Site site, Spot reach);
void GlassDome(Site site, float radius);
void Terrace(Site site, int homes);
void Kiosk(Site site, Coat stripes);
void Marquee(Site site, float radius);

// sports.cpp; pitches are played along x
void Pitch(Site site, Spot reach, Coat turf = kTurf);
void Floodlights(Site site, Spot reach);
void Drill(Site site);
void RunningTrack(Site site, Spot reach);
void SwimmingPool(Site site, Spot reach);
void Court(Site site, Spot reach);
void OutdoorGym(Site site);
void SmallStand(Site site, float reach);

// props.cpp
/// Turf, soil and a wooden rim, below the height 0.
void Slab(Site site, Spot reach, float radius, float depth, Coat top);
void Tree(Site site);
void Hedge(Site site, Spot reach);
void FlowerBed(Site site, Spot reach);
void People(Site site, Spot reach, int count, bool areInKit = false);
void Car(Site site);
void Van(Site site, float length, Coat body, Coat stripe);
/// One row of bays, `taken` of them with a car.
void CarPark(Site site, int bays, float taken = 0.7f);
void StreetLamp(Site site);
void Flags(Site site, int count);
void Parasols(Site site, int count);

// landmarks.cpp
void Fountain(Site site);
void Statue(Site site);
void BigScreen(Site site);
void Gateway(Site site);
void BigWheel(Site site);
void Shield(Site site);
void MedicalCross(Site site);
void Barbell(Site site);
void Helipad(Site site);
void Dish(Site site, float radius);
void Mast(Site site, float height);
void Globe(Site site, float radius);

// works.cpp
void Crane(Site site, float height);
/// So many bays of 3 m along x, standing out towards -z.
void Scaffold(Site site, int bays, int lifts);
void Hoarding(Site site, float reach);
void BuildersYard(Site site);
/// Around something of this size that is going up. Where nothing stands yet, a digger is at work.
void Works(Site site, Spot reach, float height, bool isCleared);
}
