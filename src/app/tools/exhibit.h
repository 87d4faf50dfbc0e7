#pragma once

#include "ui/panels/catalogue.h"

/// A screen in one of its set-ups.
struct Exhibit
{
    const ScreenRow* row;
    ScreenSetUp setUp;

    /// "Name", "Name:variant", an area ("area/" without its rooms) or "all", or several of these with commas. A name
    /// stands for all its set-ups; what it shows for each member of an enumeration has to be named. An unknown one is
    /// refused with a list of those that there are.
    static std::vector<Exhibit> Named(const std::string& names);

    std::string Name() const;
    SceneID Scene() const;
    /// The one that it asks for, or else the one that suits its scene, with the user in this role.
    std::string CareerFor(const std::string& role) const;
    /// Its career has to be loaded. The lines to be played afterwards are left to the caller.
    void Open() const;
    // The two halves of that, without the wait for its arrival.
    void EnterScene() const;
    BasePanel& BringIn() const;
};
