#include "engine/core/enum_names.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_manager.h"
#include "goals/weekly_targets_controller.h"
#include "match/match_squad.h"
#include "match/talk/lines.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "messages/row_index.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

using engine::Random;

namespace pre_match
{
/// Whose name is {0} in the question. A player's age is {1}.
enum class Names { Nobody, Manager, OurPlayer, AnyPlayer, Opponent };

/// What an answer does to people's morale, and to the board's and the fans' confidence in the user.
struct Effects
{
    float manager = 0, staff = 0, players = 0, named = 0, starters = 0, academy = 0, board = 0, fans = 0;
    int moreFansByChance = 0;
};

struct Wording
{
    std::string_view question = {}, positive = {}, negative = {};
};

/// All about one question. A term that its row doesn't name follows from the name of the kind: see `TermsOf`.
struct Ask
{
    constexpr Ask(PreConferenceType question, Names subject = Names::Nobody) : kind(question), names(subject) {}

    constexpr Ask Answers(const char* yes, const char* no) const
    {
        return With(&Ask::terms, {terms.question, yes, no});
    }
    constexpr Ask Question(const char* term) const { return With(&Ask::terms, {term}); }
    /// What differs when the user is the manager himself.
    constexpr Ask ToManager(Wording wording) const { return With(&Ask::toManager, wording); }
    constexpr Ask Positive(Effects effects) const { return With(&Ask::positive, effects); }
    constexpr Ask Negative(Effects effects) const { return With(&Ask::negative, effects); }
    constexpr Ask Neutral(Effects effects) const { return With(&Ask::neutral, effects); }
    constexpr Ask Does(Effects yes, Effects no) const { return Positive(yes).Negative(no); }

    PreConferenceType kind;
    Names names;
    Wording terms = {}, toManager = {};
    Effects positive = {}, negative = {}, neutral = {};

private:
    template <class Part>
    constexpr Ask With(Part Ask::*part, Part value) const
    {
        Ask changed = *this;
        changed.*part = value;
        return changed;
    }
};

using enum PreConferenceType;
constexpr Effects kBacksTeam{.manager = 2, .players = 2}, kDoubtsTeam{.manager = -2, .players = -2};
constexpr Effects kSlatesTeam{.manager = -5, .players = -5};
constexpr Effects kBacksClub{.staff = 2, .players = 2}, kSlatesClub{.staff = -5, .players = -5};
constexpr Effects kScholarStarts{.named = 10, .academy = 5, .board = 1, .fans = 1};
constexpr Effects kScholarOnBench{.academy = 2, .board = 1, .fans = 1};

// clang-format off
const std::initializer_list<Ask> kQuestions = {
    Ask(ThoughtsOnManager, Names::Manager).Does({.manager = 2}, {.manager = -5}),
    Ask(General1),
    Ask(General2).Does(kBacksTeam, kDoubtsTeam),
    Ask(General3).Does(kBacksTeam, kSlatesTeam),
    Ask(General4).Does(kBacksTeam, kSlatesTeam),
    Ask(General5).Does(kBacksClub, kSlatesClub),
    Ask(General6).Does(kBacksTeam, kDoubtsTeam),
    Ask(ManagerLowerThanSquad, Names::Manager).Does({.manager = 2}, {.manager = -5}),
    Ask(ManagerHigherThanSquad, Names::Manager).Does(kBacksTeam, kBacksTeam),
    Ask(FinancialIssues).Does({.board = 2}, {.board = -5}),
    Ask(LowPlayerMorale1).Does(kBacksTeam, kSlatesTeam),
    Ask(LowPlayerMorale2).Does(kBacksTeam, kDoubtsTeam),
    Ask(Points1).ToManager({.positive = "PressConfPoints1PosHCMAN"}).Does(kBacksTeam, kSlatesTeam),
    Ask(Points2).Does(kBacksTeam, kSlatesTeam),
    Ask(Points3).Does(kBacksTeam, kSlatesTeam),
    Ask(BoardConfInManager1, Names::Manager).Does({.manager = 5}, {.manager = -2}),
    Ask(BoardConfInManager2, Names::Manager).Does({.manager = 5}, {.manager = -5}),
    Ask(FansConfInYou).Does({.fans = 5}, {.fans = -5}),
    Ask(BoardConf).Does({.board = 5}, {.board = -5}),
    Ask(BehindExpectations).Does(kBacksClub, kSlatesClub),
    Ask(ManagerMorale, Names::Manager).Does({.manager = 2}, {.manager = -5}),
    Ask(FansConfInManager1).Does({.board = -2}, {.board = 2}),
    Ask(FansConfInManager2).Does({.board = -5}, {.board = 5}),
    Ask(ManagerNoConfidence1, Names::Manager).Does({.manager = 2}, {.manager = -5}),
    Ask(ManagerNoConfidence2, Names::Manager).Does({.board = 2}, {.board = -5}),
    Ask(BigGame).ToManager({"PressConfBigGameQtnManHC"}).Does({.staff = 5, .players = 5}, kBacksClub),
    Ask(BigGame1).Does({.staff = 5, .players = 5}, kBacksClub),
    Ask(SoldFirstStringPlayer, Names::AnyPlayer).Does({.players = 5}, {.players = -5}),
    Ask(NoMajorAdditions).Does({.players = 5}, {.players = -5, .board = -5, .fans = -5}),
    Ask(ManagerChange).Question("PressManagerChangeQtn").Answers("PressManagerChangePos", "PressManagerChangeNeg")
        .Does(kBacksTeam, kDoubtsTeam),

    // What the papers have written
    Ask(PressConfQ1).Does({.board = 1}, {.fans = 1}).Neutral({.fans = -1}),
    Ask(PressConfQ2).Does({.fans = 1}, {.fans = -1}),
    Ask(PressConfQ3).Negative({.fans = -1}).Neutral({.fans = -1}),
    Ask(PressConfQ4).Does({.board = 1}, {.board = -1}),
    Ask(PressConfQ5).Positive({.fans = 1}).Neutral({.fans = -1}),
    Ask(PressConfQ6).Does({.named = -1}, {.fans = -1}),
    Ask(PressConfQ7).Neutral({.board = -1}),
    Ask(PressConfQ8).Does({.manager = 1}, {.manager = -1}).Neutral({.manager = -1}),
    Ask(PressConfQ9, Names::OurPlayer),
    Ask(PressConfQ10).Does({.fans = 1}, {.fans = -1}).Neutral({.fans = -1}),
    Ask(PressConfQ11).ToManager({"PressConfQ11HCMAN", "PressConfQ11ANS1HCMAN", "PressConfQ11ANS2HCMAN"})
        .Negative({.manager = 2}),
    Ask(PressConfCanYouKeepStriker, Names::OurPlayer).Answers("PressConfCanYouKeepStrikerA1", "PressConfCanYouKeepStrikerA2"),

    // Second legs
    Ask(PressConf2LGoodLeadQ1).Answers("PressConf2LGoodLeadA1", "PressConf2LGoodLeadA2"),
    Ask(PressConf2LGoodLeadQ2).Answers("PressConf2LGoodLeadA1", "PressConf2LGoodLeadA2"),
    Ask(PressConf2LeadQ1).Answers("PressConf2LeadA1", "PressConf2LeadA2"),
    Ask(PressConf2LeadQ2).Answers("PressConf2LeadA1", "PressConf2LeadA2"),
    Ask(PressConf2LevelQ1).Answers("PressConf2LevelA1", "PressConf2LevelA2"),
    Ask(PressConf2LevelQ2).Answers("PressConf2LevelA1", "PressConf2LevelA2"),
    Ask(PressConf2behindQ1).Answers("PressConf2behindA1", "PressConf2behindA2"),
    Ask(PressConf2behindQ2).Answers("PressConf2behindA1", "PressConf2behindA2"),
    Ask(PressConf2behindalotQ1).Answers("PressConf2behindalotA1", "PressConf2behindalotA2"),
    Ask(PressConf2behindalotQ2).Answers("PressConf2behindalotA1", "PressConf2behindalotA2"),

    // The user's own affairs
    Ask(PressConfOwnerQ1).Does({.fans = 5}, {.fans = -10}),
    Ask(PressConfOwnerAdminQ).Answers("PressConfOwnerAdminAnswer1", "PressConfOwnerAdminAnswer2")
        .Does({.fans = 10}, {.fans = -5}),
    Ask(PressConfYouAppointMan).Answers("PressConfYouAppointManA1", "PressConfYouAppointManA2")
        .Does({.fans = 1, .moreFansByChance = 8}, {.fans = 3, .moreFansByChance = 2}),

    // His selection
    Ask(PressConfPlayerNotInTeam, Names::OurPlayer).Answers("PressConfPlayerTeamSelect1POS", "PressConfPlayerTeamSelect1NEG"),
    Ask(PressConfPlayerNotInSquad, Names::OurPlayer).Answers("PressConfPlayerTeamSelect2POS", "PressConfPlayerTeamSelect2NEG"),
    Ask(PressConfPlayerInTeamFormPoor, Names::OurPlayer)
        .Answers("PressConfPlayerTeamSelectForm1POS", "PressConfPlayerTeamSelectForm1NEG").Positive({.named = 5}),
    Ask(PressConfPlayerInTeamPoorLastGame, Names::OurPlayer)
        .Answers("PressConfPlayerTeamSelectForm1POS", "PressConfPlayerTeamSelectForm1NEG").Positive({.named = 5}),
    Ask(PressConfPlInj1, Names::OurPlayer).Answers("PressConfPlInj1POS", "PressConfPlInj1NEG").Does({.named = 5}, {.named = -3}),
    Ask(PressConfPlayerNotInSquadInjury, Names::OurPlayer).Question("PressConfPlayerNotInSquad")
        .Answers("PressConfPlInj2POS", "PressConfPlInj1NEG").Negative({.named = -3}),
    Ask(PressConfInjGen).Answers("PressConfInjGenPOS", "PressConfInjGenNEG").Positive({.starters = 2}),
    Ask(PressConfFormChg).Answers("PressConfFormChgPOS", "PressConfFormChgNEG"),
    Ask(PressConfTeamChg).Answers("PressConfPlayerTeamSelect1POS", "PressConfOppThoughtsNEG"),

    // The opponents
    Ask(PressConfOppTacticsDirect, Names::Opponent).Answers("PressConfOppTacticsOurFocusPOS", "PressConfOppTacticsWorryNEG"),
    Ask(PressConfOppTacticsPoss, Names::Opponent).Answers("PressConfOppTacticsOurFocusPOS", "PressConfOppTacticsWorryNEG"),
    Ask(PressConfOppGood, Names::Opponent).Answers("PressConfOppTacticsUsPOS", "PressConfFormChgNEG"),
    Ask(PressConfOppThoughts, Names::Opponent).Answers("PressConfOppThoughtsPOS", "PressConfOppThoughtsNEG"),
    Ask(PressConfOppForm, Names::Opponent).Answers("PressConfOppThoughtsPOS", "PressConfOppTacticsWorryNEG"),
    Ask(PressConfOppStrong, Names::Opponent).Answers("PressConfOppThoughts2POS", "PressConfOppTacticsWorryNEG"),

    // Scholars
    Ask(PressConfAcadPlinTeam, Names::OurPlayer).Answers("PressConfAcadPlincPOS", "PressConfAcadPlincPOS1")
        .Does(kScholarStarts, kScholarStarts),
    Ask(PressConfAcadPlinSquad).Answers("PressConfAcadPlincPOS", "PressConfAcadPlincPOS2").Does(kScholarOnBench, kScholarOnBench),
    Ask(PressConfAcadPlinTeamTopPot, Names::OurPlayer).Answers("PressConfAcadPlTopPOS", "PressConfAcadPlincPOS1")
        .Does(kScholarStarts, kScholarStarts),

    // Form
    Ask(PressConfTeamLostLast).Answers("PressConfTeamCliche1", "PressConfTeamCliche2"),
    Ask(PressConfTeamPoorLastFew).Answers("PressConfTeamCliche3", "PressConfTeamCliche2"),
    Ask(PressConfTeamGoodLastFew).Answers("PressConfTeamCliche4", "PressConfTeamCliche2"),
    Ask(PressConfCongestion).Answers("PressConfTeamCliche5", "PressConfTeamCliche2"),
};
// clang-format on

static const RowIndex<Ask>& Rows()
{
    static const RowIndex<Ask> index("src/messages/press/pre_match_questions.cpp", {kQuestions}, ThoughtsOnManager);
    return index;
}

static const Ask& RowOf(PreConferenceType kind) { return Rows().Of(kind); }

/// General1 has PressConfGeneral1Qtn, ...Pos and ...Neg; PressConfQ1 has its own name, ...Answer1 and ...Answer2.
static std::array<std::string, 3> TermsOf(PreConferenceType kind)
{
    const std::string name = engine::NameOf(kind), stem = "PressConf" + name;
    std::array<std::string, 3> terms = {stem + "Qtn", stem + "Pos", stem + "Neg"};
    if (name.starts_with("PressConf"))
        terms = {name, name + "Answer1", name + "Answer2"};
    for (const Wording& own : {RowOf(kind).terms, HasHiredManager() ? Wording() : RowOf(kind).toManager})
        for (std::size_t part = 0; const std::string_view term : {own.question, own.positive, own.negative})
            if (std::string& chosen = terms[part++]; !term.empty())
                chosen = term;
    return terms;
}

static Player* NamedPlayer()
{
    return DataManager::Instance()->FindPlayer(User().userMessageData.PendingPreMatchParam);
}

static void Conclude(PreConferenceType kind, const Effects& does, Club& club)
{
    if (does.manager != 0)
        MoraleManager::AdjustStaffMoraleByPercentage(&club, StaffType::Manager, does.manager);
    if (does.staff != 0)
        MoraleManager::AdjustAllStaffMoraleByPercentage(&club, does.staff);
    if (does.players != 0)
        MoraleManager::AdjustAllPlayersMoraleByPercentage(&club, does.players);
    if (does.named != 0 && NamedPlayer())
        MoraleManager::AdjustPlayersMorale(NamedPlayer(), does.named);
    for (Player* starter : club._squadController->_matchSquad->_activePlayers)
        if (starter && does.starters != 0)
            MoraleManager::AdjustPlayersMorale(starter, does.starters);
    if (does.academy != 0)
        MoraleManager::AdjustStaffMoraleByPercentage(&club, StaffType::AcademyManager, does.academy);
    if (does.board != 0)
        MoraleManager::UpdateBoardConfidenceInYou(does.board);
    if (does.fans != 0)
        MoraleManager::UpdateFansConfidenceInYou(does.fans + Random::Between(0, does.moreFansByChance));
    User().userMessageData.PreMatchQuestionTriggered(kind);
}
}

void MatchDayPrePressConference::CheckQuestions() { pre_match::Rows(); }

std::string MatchDayPrePressConference::GetIntroText() const
{
    const RUDUser& user = User();
    if (MayRefuse())
        return Lines::AnyWording("PressQ", user.GetFirstName());
    if (Random::Between(1, 99) <= 50)
        return Lines::AnyWording("PressConfIntro1");
    return Lines::AnyWording(user.userRole == UserRole::Chairman ? "PressConfIntro3" : "PressConfIntro2",
                             user.GetFullName(), myClub._clubName);
}

Lines MatchDayPrePressConference::Question() const
{
    using pre_match::Names;
    Lines question;
    if (!pre_match::Rows().Find(conferenceType))
        return question;
    const std::string term = pre_match::TermsOf(conferenceType)[0];
    const Names names = pre_match::RowOf(conferenceType).names;
    const Staff* manager = HiredManagerOf(myClub);
    const Player* player = pre_match::NamedPlayer();
    if (names == Names::Nobody || names == Names::Opponent)
        question.AddInAnyWording(term, Opponent()._clubName);
    else if (names == Names::Manager && manager)
        question.AddInAnyWording(term, SpokenName(*manager));
    else if (names != Names::Manager && player && (names == Names::AnyPlayer || player->HomeClub() == &myClub))
        question.AddInAnyWording(term, SpokenName(*player), player->GetAge());
    return question;
}

std::string MatchDayPrePressConference::GetQuestionText() const { return Question().Any(); }

std::string MatchDayPrePressConference::GetPositiveBtnText() const
{
    return Lines::AnyWording(pre_match::TermsOf(conferenceType)[1]);
}

std::string MatchDayPrePressConference::GetNegativeBtnText() const
{
    return Lines::AnyWording(pre_match::TermsOf(conferenceType)[2]);
}

std::string MatchDayPrePressConference::GetNeutralBtnText() { return Lines::Of("PressConfNeutral"); }

std::string MatchDayPrePressConference::GetFinishText()
{
    return Lines::OneOf("PressConfOutro", 12, User().GetFirstName());
}

bool MatchDayPrePressConference::MayRefuse() { return IsFootballRole(User().userRole); }

void MatchDayPrePressConference::Refuse() { User().AddMediaRating(RUDUser::kPressSnubbed); }

void MatchDayPrePressConference::OnPositiveResponse()
{
    User().AddMediaRating(Random::Real(-0.25f, 0.5f));
    pre_match::Conclude(conferenceType, pre_match::RowOf(conferenceType).positive, myClub);
    User().weeklyTargets.OnPositiveTeamTalk();
}

void MatchDayPrePressConference::OnNegativeResponse()
{
    User().AddMediaRating(Random::Real(-0.5f, 0.25f));
    pre_match::Conclude(conferenceType, pre_match::RowOf(conferenceType).negative, myClub);
}

void MatchDayPrePressConference::OnNeutralResponse()
{
    pre_match::Conclude(conferenceType, pre_match::RowOf(conferenceType).neutral, myClub);
    User().AddMediaRating(Random::Real(-2, 0));
}

/// At home the wall is the shirt sponsor's. Other clubs advertise anybody but the user's partners.
MatchDayPrePressConference::AdBoard MatchDayPrePressConference::SetupAdBoard() const
{
    const FinanceController& finances = *myClub._financeController;
    const int onOurShirts = finances.GetSponsor(SponsorshipType::Shirt);
    if (_match._homeTeam == &myClub)
        return {onOurShirts, onOurShirts};
    UserMessageData& memory = User().userMessageData;
    std::vector<int> taken = {onOurShirts, finances.GetSponsor(SponsorshipType::MajorGlobalSponsor)};
    taken.push_back(memory.LastMatchShirtSponsor = SponsorshipManager::GenerateRandomSponsor(taken));
    memory.LastMatchKitSponsor = SponsorshipManager::GenerateRandomSponsor(taken);
    return {memory.LastMatchShirtSponsor, memory.LastMatchKitSponsor};
}
