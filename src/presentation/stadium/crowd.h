#pragma once

#include "presentation/stadium/crowd_picture.h"

/// The people in a ground. Drawing in software pays dearly for each instance, so one instance is a run of seats, and
/// the ground is cut into sectors, of which a camera sees few.
class Crowd
{
public:
    /// `placer` holds the blocks of seats.
    Crowd(const space::Object& placer, float density, int graphicsLevel);

    bool shown = true;
    CrowdPicture picture;

    void AddTo(space::Shot& shot) const;

private:
    std::vector<space::SharedInstances> _sectors;
    space::SharedInstances _flags, _halfOfFlags;
    space::SharedMesh _seated, _standing, _flag;
};
