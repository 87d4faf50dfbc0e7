#include "screens/staff/staff_pop_ups.h"

#include "screens/staff/staff_data_card.h"
#include "staff/desk/manager_meeting.h"
#include "staff/desk/own_staff.h"
#include "staff/desk/staff_notes.h"
#include "staff/desk/staff_recruitment.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <cmath>

namespace
{
struct TopicLook
{
    const char *term, *hint, *icon;
};

TopicLook LookOf(ManagerMeeting::Topic topic)
{
    using enum ManagerMeeting::Topic;
    // clang-format off
    switch (topic)
    {
    case DemandImprovements: return {"MeetDemand",     "MeetDemandHint",     "thumb-down"};
    case PraisePerformance:  return {"MeetPraise",     "MeetPraiseHint",     "thumb-up"};
    case PoorDiscipline:     return {"MeetDiscipline", "MeetDisciplineHint", "card"};
    case SuggestTactics:     return {"MeetTactics",    "MeetTacticsHint",    "board"};
    case SetTarget:          return {"MeetTarget",     "MeetTargetHint",     "target"};
    case VoteOfConfidence:   return {"MeetConfidence", "MeetConfidenceHint", "handshake"};
    case ChangePhilosophy:   return {"MeetPhilosophy", "MeetPhilosophyHint", "idea"};
    case PlayStrongestTeam:  return {"MeetStrongest",  "MeetStrongestHint",  "star"};
    case PlayYoungPlayers:   return {"MeetYoung",      "MeetOrderHint",      "clock"};
    case RestKeyPlayers:     return {"MeetRotate",     "MeetOrderHint",      "swap"};
    case RestSquad:          break;
    }
    // clang-format on
    return {"MeetDayOff", "MeetDayOffHint", "rest"};
}
}

void StaffRolePicker::Offer(Staff* to)
{
    _person = to;
    BringIn();
}

void StaffRolePicker::RefreshPanel()
{
    if (!_person || !MyClub())
        return;
    const View popUp = *this;
    popUp["sheet"]["subtitle"].Text(_person->_name);
    StaffViews::ShowFace(popUp["face"], _person);
    popUp["roles"].Rows(StaffRecruitment::RolesOnOffer(*_person), [this](View row, StaffType role) {
        row.Text(StaffNotes::TitleOf(role, MyClub())).OnClick([=, this] {
            Dismiss();
            OwnStaff::OnDoOfferNewRole(*_person, role);
        });
        if (OwnStaff::IsStepDown(*_person, role))
            row["caption"].Term("StaffRoleStepDown");
        else
            row["caption"].Text(StaffRecruitment::WhatRoleNeeds(role));
        row["rating"].Value(std::trunc(_person->GetRatingForRole(role)));
        StaffViews::ShowInterest(row["interest"].Show(!OwnStaff::IsOwn(*_person)), *_person, role);
    });
    popUp["taken"].Text(StaffNotes::WhoIsInHisWay(*_person));
}

void ManagerInteraction::Meet(Staff& manager)
{
    _manager = &manager;
    BringIn();
}

void ManagerInteraction::RefreshPanel()
{
    if (!_manager || !MyClub())
        return;
    const View popUp = *this;
    popUp["sheet"]["subtitle"].Text(_manager->_name);
    StaffViews::ShowFace(popUp["face"], _manager);
    popUp["morale"].Value(_manager->_morale);
    popUp["manner"].Text(Utils::GetPersonalityString(_manager->_personality));
    popUp["policy"].Text(Utils::GetSelectionPolicyString(ManagerMeeting::PolicyInForce(*_manager)));
    popUp["topics"].Rows(ManagerMeeting::Agenda(*_manager), [this](View row, ManagerMeeting::Topic topic) {
        const TopicLook look = LookOf(topic);
        const int cost = ManagerMeeting::Cost(topic, *_manager);
        row.Term(look.term).Icon(look.icon).OnClick([=, this] {
            if (ManagerMeeting::Raise(topic, *_manager))
                Dismiss();
        });
        row["caption"].Term(look.hint);
        row["cost"].Show(cost > 0).Text(cost);
    });
}
