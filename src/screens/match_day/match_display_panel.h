#pragma once

#include "engine/scene/node.h"
#include "match/match_engine.h"

/// A part of a screen that follows the running match. The screen gives it the engine, and then brings it in.
class MatchDisplayPanel : public engine::Component
{
public:
    void SetEngine(MatchEngine* matchEngine)
    {
        _engine = matchEngine;
        homeTeam = matchEngine->GetTeam(0);
        awayTeam = matchEngine->GetTeam(1);
    }
    /// Players, formations or figures may be others now.
    void ChangesMade() { _isStale = true; }
    /// It may come twice: an override begins by calling this one, which ends what the first time began.
    virtual void PanelBringIn()
    {
        _listening.Leave();
        ChangesMade();
    }
    virtual void SwitchSides() {}

    /// Every display at or below this node follows the match.
    static void BringInAll(engine::Node& screen, MatchEngine& match)
    {
        for (MatchDisplayPanel* display : screen.GetAllBelow<MatchDisplayPanel>())
        {
            display->SetEngine(&match);
            display->PanelBringIn();
        }
    }

protected:
    /// Draws how things stand, at most once a frame and only when seen.
    virtual void Refresh() {}
    void LateStep() override
    {
        if (std::exchange(_isStale, false))
            Refresh();
    }

    MatchEngine* _engine = nullptr;
    MatchSquad *homeTeam = nullptr, *awayTeam = nullptr;
    engine::Subscriptions _listening;

private:
    bool _isStale = false;
};
