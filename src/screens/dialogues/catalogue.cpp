#include "ui/panels/catalogue.h"

#include "finance/raise_finances.h"
#include "finance/sponsorship_manager.h"
#include "messages/samples/samples.h"
#include "messages/ticker_tape_list.h"
#include "screens/dialogues/ticker_tape_pop_up.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

static void Say(DialogueSpeaker speaker, TickerTapePanelType kind, const char* back, const char* advance,
                int param1 = -1)
{
    TickerTapeList::NewMessage(speaker, kind, back, advance, TickerTapeList::kFirst, param1);
}

static Staff* OwnStaff(StaffType role) { return Sample::OwnClub().GetStaffMember(role); }
static void AskForLoan()
{
    Say(RaiseFinances::kBankManager, TickerTapePanelType::BankLoanApplied, "BtnNo", "BtnYes", 0);
}

static void ListDialogues(Catalogue& area)
{
    using enum TickerTapePanelType;
    area.Screen<TickerTapePopUp>(Layer::Dialogue, {SceneID::Hub, SceneID::Stadium, SceneID::UserCreation})
        .Before(TickerTapeList::ClearAllMessages)
        .SetUp([](auto&) {
            Say(OwnStaff(StaffType::HeadCoach), PlayerBehaviour5, "LetHimOff", "FinePlayer", Sample::OwnPlayer()._pID);
        })
        .ForEach<TickerTapePanelType>([](auto&, TickerTapePanelType kind) { samples::Raise(kind); })
        .Variant("four-answers")
        .SetUp([](auto&) { Say(&Sample::OwnPlayer(), PLNotPicked, "", "ButtonOkay", 1); })
        .Variant("board")
        .SetUp([](auto&) { Say(&Sample::OwnClub(), BoardSetPhilosophy, "", "ButtonOkay"); })
        .Variant("coins")
        .SetUp([](auto&) { AskForLoan(); })
        .Variant("points")
        .SetUp([](auto&) { Say(Utils::GetMediaRelationsAvatar(), PosNotAcceptableIntro, "BtnNo", "", 1); })
        .Variant("target")
        .From("director")
        .SetUp([](auto&) { Say(OwnStaff(StaffType::Manager), SixGameTargetSet, "", "ButtonOkay"); })
        .Variant("fan")
        .SetUp([](auto&) { Say(Utils::GetFansAvatar(), FacilitiesUpgradeRestaurant, "", "ButtonOkay"); })
        .Variant("sponsor")
        .SetUp([](auto&) { Say(SponsorshipManager::kFirstAgent + 3, SponsorAcceptedMsg, "", "ButtonOkay"); });
    area.Answer(Show::DialogueState, &TickerTapePopUp::State);
    area.Answer(Show::Dialogue, &TickerTapePopUp::ShowMessage);

    area.Step("have-coins", [](const std::string& coins) { User()._coins = std::stoi(coins); });
    area.Step("ask-for-loan", [](const std::string&) { AskForLoan(); });
}

static const Catalogue::Entry kDialogues("dialogues", ListDialogues);
