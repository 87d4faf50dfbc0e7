// The club in public: statements to the press, invitations, and what sponsors and fans post.

#include "messages/dialogues/table/row.h"

#include "career/press_statements.h"
#include "finance/media_commitments.h"

namespace dialogue
{
namespace
{
DialoguePrice PointsNamed(const Talk& talk) { return {.directorPoints = std::max(talk.param1, 0)}; }

template <void (*Statement)()>
constexpr Row ToThePress(Kind kind)
{
    return Row(kind, Who::PressOfficer).Buttons("BtnYes").Costs(PointsNamed).Accept([](Talk&) { Statement(); });
}

MediaCommitmentType Occasion(const Talk& talk)
{
    Require(talk.param1 >= 0 && talk.param1 < static_cast<int>(MediaCommitmentType::Count));
    return static_cast<MediaCommitmentType>(talk.param1);
}

Values NameOfOccasion(const Talk& talk) { return {MediaCommitments::GetMediaEventString(Occasion(talk))}; }
DialoguePrice PriceOfGoing(const Talk& talk) { return {MediaCommitments::GetMediaEventCost(Occasion(talk))}; }
void Attend(Talk& talk) { MediaCommitments::Accept(Occasion(talk)); }
void StayAway(Talk& talk) { MediaCommitments::Decline(Occasion(talk)); }
}

// clang-format off
constinit const Rows kPublic = {
    ToThePress<PressStatements::OnTargetsWillBeHit>(TargetsHitIntro).TextForChairman("TargetsHitIntroChairman"),
    ToThePress<PressStatements::OnManagerDoingGood>(ManagerGoodIntro).TextForChairman("ManagerGoodIntroChairman"),
    ToThePress<PressStatements::OnPosNotAcceptable>(PosNotAcceptableIntro).TextForChairman("PosNotAcceptableIntroChairman"),
    ToThePress<PressStatements::OnStaffStrong>(StaffStrongIntro),
    ToThePress<PressStatements::OnSquadBelief>(SquadBeliefIntro),
    Row(MediaCommitmentIntro, Who::Board).With(NameOfOccasion).Buttons("BtnYes").Quotes(PriceOfGoing).Accept(Attend)
        .Decline(StayAway),

    Row(SponsorAcceptedMsg, Who::Sponsor).Gladly(),
    Row(FacilitiesUpgradeRestaurant, Who::Fans).Gladly(),
    Row(FacilitiesUpgradeGeneric, Who::Fans).Gladly(),
};
// clang-format on
}
