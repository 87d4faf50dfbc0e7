#include "screens/staff/staff_data_card.h"

#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "staff/desk/staff_notes.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

void StaffDataCard::UpdateDisplayData(Club& club, StaffType role)
{
    const View seat = *this;
    Staff* holder = club.GetStaffMember(role);
    const bool isHeld = StaffController::IsReal(holder), isOurs = &club == MyClub();
    const bool isUser = holder && holder->_staffID == Staff::kUser;
    const std::string title = isHeld ? StaffNotes::TitleOf(*holder) : StaffNotes::TitleOf(role, &club);
    const std::string need = isOurs && !isHeld ? StaffRecruitment::WhatRoleNeeds(role) : "";

    StaffViews::ShowFace(seat["face"], holder);
    seat["rating"].Show(isHeld).Value(isHeld ? holder->GetRating() : 0);
    seat["morale"].Show(isHeld && isOurs && !isUser).Value(isHeld ? holder->_morale : 0);
    seat["locked"].Show(!need.empty());
    seat["hire"].Show(isOurs && !isHeld && need.empty());
    seat["hire"].Term(StaffTransferMarket::NumOpenOffersForStaffInThisRole(role) ? "StaffOfferIsOut" : "StaffHire");
    seat.Text(isHeld ? holder->_name : title);
    if (isHeld)
        seat["caption"].Text(title);
    else if (!need.empty())
        seat["caption"].Text(need);
    else if (const std::string hint = isOurs ? StaffTransferMarket::WhoFills(role) : ""; !hint.empty())
        seat["caption"].Text(hint);
    else
        seat["caption"].Term(holder ? "StaffCaretakerInCharge" : "StaffVacant");
}

void StaffViews::ShowFace(View portrait, Staff* person)
{
    if (!StaffController::IsReal(person))
        portrait.As<Avatar>().SetNullAvatar();
    else if (person->_staffID == Staff::kUser)
        portrait.As<Avatar>().SetFromUser();
    else
    {
        portrait.As<Avatar>().SetFromStaff(person);
        portrait.As<Avatar>().SetMood(Avatar3D::MoodAt(person->_morale));
    }
}

void StaffViews::ShowFigure(View figure, const Staff* person)
{
    auto& stands = figure.As<Avatar3D>();
    if (!StaffController::IsReal(person))
        stands.SetFromPlayer(nullptr);
    else
    {
        stands.SetFromSeed(person->_staffID == Staff::kUser ? User()._avatar : person->_avatarID, person->GetClub());
        stands.SetMood(Avatar3D::MoodAt(person->_morale));
    }
}

void StaffViews::ShowInterest(View tag, const Staff& person, StaffType role)
{
    switch (StaffNotes::InterestIn(role, person))
    {
    case Staff::ClubApproachResponse::Interested:
        tag.Term("StaffKeen").Style("good");
        break;
    case Staff::ClubApproachResponse::Persuadable:
        tag.Term("StaffPersuadable").Style("warn");
        break;
    case Staff::ClubApproachResponse::NotInterested:
        tag.Term(person.GetClub() == MyClub() ? "StaffOneOfOurs" : "StaffNotKeen").Style("muted");
        break;
    }
}
