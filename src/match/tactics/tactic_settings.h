#pragma once

#include "world/records/football.h"

#include <optional>

class MatchSquad;
class RUDUser;
class Staff;

/// All that a side is told about how to play; plain football, unless told otherwise.
struct TacticSettings
{
    FormationID formation = FormationID::Preset_442, defensiveFormation = FormationID::Preset_442;
    PlayStyle playStyle = PlayStyle::Direct;
    Mentality mentality = Mentality::Balanced;
    DefensiveTactic defensiveTactic = DefensiveTactic::Balanced;
    AggressionTactic aggression = AggressionTactic::Balanced;
    ShootingTactic shooting = ShootingTactic::Balanced;
    Final3rdTactic final3rd = Final3rdTactic::Balanced;
    ExploitTactic exploit = ExploitTactic::Balanced;
    BuildTactic build = BuildTactic::BuildPlay;
    CreateTactic create = CreateTactic::KeepBall;
    bool operator==(const TacticSettings&) const = default;

    /// The shapes into which the user's side can fall back.
    static constexpr FormationID defensiveFormationOptions[] = {FormationID::Preset_451,  FormationID::Preset_442,
                                                                FormationID::Preset_4321, FormationID::Preset_4132,
                                                                FormationID::Preset_532,  FormationID::Preset_541};

    static TacticSettings Of(const MatchSquad& side, bool withGamePlan = true);
    /// The way in which this man sends out the user's club.
    static TacticSettings Of(const Staff& manager);
    /// As the user likes to play.
    static TacticSettings Of(const RUDUser& user);
    /// None before the user's first match.
    static std::optional<TacticSettings> OfLastMatch();

    /// Tells the side what differs from `before`, and leaves the rest to its game plan.
    void ApplyTo(MatchSquad& side, const TacticSettings& before, bool preMatch) const;
    /// A manager has views on seven of them.
    void TeachTo(Staff& manager) const;
    void StoreAsUsersOwn() const;
    void StoreAsLastMatch() const;

    /// Mentality, defensive line and aggression: what a manager minds being told.
    bool HasSameApproach(const TacticSettings& other) const;
    /// These and the play style take a side out of its manager's hands.
    bool HaveKeySettingsChanged(const TacticSettings& before) const
    {
        return !HasSameApproach(before) || playStyle != before.playStyle;
    }
};
