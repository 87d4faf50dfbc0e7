#pragma once

#include "engine/scene/node.h"
#include "match/match_engine.h"

/// A part of a screen that follows the running match. The screen gives it the engine, and then brings it in.
class MatchDisplayPanel : public engine::Component
{
public:
    virtual void SetEngine(MatchEngine* matchEngine)
    {
        _engine = matchEngine;
        homeTeam = matchEngine->GetTeam(0);
        awayTeam = matchEngine->GetTeam(1);
    }
    MatchEngine* GetEngine() const { return _engine; }
    /// Players or formations may be others now.
    virtual void ChangesMade() {}
    /// It may come twice: an override begins by calling this one, which ends what the first time began.
    virtual void PanelBringIn() { _listening.Leave(); }
    virtual void PanelDismiss() { _listening.Leave(); }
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
    MatchEngine* _engine = nullptr;
    MatchSquad *homeTeam = nullptr, *awayTeam = nullptr;
    engine::Subscriptions _listening;
};
