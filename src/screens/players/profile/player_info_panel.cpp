#include "screens/players/profile/player_info_panel.h"

#include "engine/scene/stage.h"
#include "messages/dialogues/dialogues.h"
#include "screens/players/profile/profile_pop_ups.h"
#include "show/dialogues.h"
#include "show/hub.h"
#include "show/players.h"
#include "transfers/deals/borrowing_talks.h"
#include "transfers/profile/player_approach.h"
#include "transfers/profile/player_reports.h"
#include "transfers/transfer_market.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <stdexcept>

void PlayerInfo_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Previous", [this] { StepThroughList(-1); });
    layout.On("Next", [this] { StepThroughList(1); });
    layout.On("Club", [this] { OpenClub(); });
    layout.On("Buy", [this] { OnBuy(); });
    layout.On("Statistics", [this] { PanelManager::Get<PlayerStatsDisplay>()->ShowPlayer(*_player); });
}

void PlayerInfo_Panel::Created()
{
    RefreshingPanel::Created();
    for (engine::Event<>* change : {&TransferMarket::OnScoutReportCreated, &Dialogues::OnPlayerDataChange,
                                    &RUDUser::retrainCompleted, &BorrowingTalks::OnLoanAgreed})
        _whileBuilt += change->Subscribe([this] { RefreshSoon(); });
    _whileBuilt += Show::OnReturnHome.Subscribe([this] {
        if (IsShown())
            Dismiss();
    });
}

void PlayerInfo_Panel::SetPlayer(Player* player, std::vector<Player*> playerList)
{
    if (!player)
        throw std::invalid_argument("Null player passed through to player info panel");
    _player = player;
    callingPlayerList = std::move(playerList);
    _offer.reset();
    attributeLerpTime = 1;
    PlayerReports::AssessOwnYoungster(*player);
    if (IsShown())
        RefreshPanel();
}

void PlayerInfo_Panel::ShowPlayer(Player* player, const std::vector<Player*>& playerList)
{
    if (IsShown() && PanelManager::Instance()->IsBuried(*this))
        Dismiss();
    SetPlayer(player, playerList);
    const View screen = *this;
    screen["tabs"].Choose(0);
    screen["page"]["body"].ScrollTo(0);
    for (const char* side : {"stage", "tabs"})
        screen[side].ScrollTo(0);
    BringIn();
}

void PlayerInfo_Panel::ContinueApproach(Player* player)
{
    if (!IsShown() || player != _player)
        ShowPlayer(player);
    Do(PlayerApproach::OnClickMakeApproach);
}

void PlayerInfo_Panel::RefreshPanel()
{
    if (!_player)
        return;
    ShowIdentity();
    UpdateAttributes();
    ShowCondition();
    ShowForm();
    ShowContract();
    ShowCharacter();
    ShowScoutReport();
    ShowPotential();
    ShowDevelopment();
    UpdateButtons();
    UpdateOffer();
}

void PlayerInfo_Panel::ActivePanelUpdate()
{
    RefreshingPanel::ActivePanelUpdate();
    if (!_player)
        return;
    const bool hasEverybodyGone = Show::DialogueState() == DialoguePopUpState::Closed; // or the next wouldn't be heard
    if (PanelManager::Instance()->PanelInFront() == this && hasEverybodyGone)
        PlayerApproach::ResumePaidApproach(*_player);
    if (attributeLerpTime < 1)
    {
        attributeLerpTime =
            std::min(attributeLerpTime + static_cast<float>(engine::Time::FrameSeconds()) / boostLerpTime, 1.0f);
        UpdateChangeableAttributeDisplays();
    }
}

void PlayerInfo_Panel::StepThroughList(int way)
{
    const auto count = std::ssize(callingPlayerList);
    if (const auto place = std::ranges::find(callingPlayerList, _player) - callingPlayerList.begin(); place < count)
        SetPlayer(callingPlayerList[(place + way + count) % count], callingPlayerList);
}

void PlayerInfo_Panel::OpenClub()
{
    PanelManager::DismissOverlays();
    if (_player->IsAcademyPlayer())
        Show::YouthAcademy();
    else
        Show::SquadOfClub(_player->GetClub());
}
