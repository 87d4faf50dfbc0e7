#include "screens/transfers/talks/staff_renew_contract_pop_up.h"

#include "engine/text/terms.h"
#include "finance/money.h"
#include "finance/season_projection.h"
#include "presentation/people/avatar.h"
#include "staff/staff_controller.h"
#include "transfers/deals/signing_forecast.h"
#include "world/my_club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

void StaffRenewContractPopUp::Bind(engine::Binder& layout)
{
    TalkPanel::Bind(layout);
    OnButton(layout, "Accept", &ContractTalks::OnAccept);
    OnSteps("wage", &ContractTalks::DecreaseWage, &ContractTalks::IncreaseWage);
    OnSteps("years", &ContractTalks::DecreaseTerm, &ContractTalks::IncreaseTerm);
    OnSteps("signingFee", &ContractTalks::DecreaseSigningFee, &ContractTalks::IncreaseSigningFee);
}

void StaffRenewContractPopUp::ShowSubject()
{
    const View screen = *this;
    const Player* player = _talks->player;
    Staff* staff = _talks->staff;
    screen["talks"]["title"].Text(_talks->Name());
    screen["talks"]["subtitle"].Term("TalksKindAndRole", engine::Terms::Get(_talks->title),
                                     player ? Player::GetRoleString(player->_position)
                                            : StaffController::GetStaffRoleString(_talks->staffRole));
    player ? screen["face"].As<Avatar>().SetFromPlayer(player) : screen["face"].As<Avatar>().SetFromStaff(staff);
    screen["rating"].Value(player ? player->GetRoundedOverallRating() : staff->GetRating());

    screen["length"]["label"].Term(_talks->IsRenewal() ? "TalksExtension" : "TalksLength");
    screen["advice"].Text(_talks->boardAdvice.Text());
    screen["talks"]["body"].ScrollTo(0);
}

void StaffRenewContractPopUp::ShowTalks()
{
    using enum ContractTalks::WageOfferState;
    TalkPanel::ShowTalks();
    const View screen = *this;
    const auto state = _talks->currentState;
    const bool isAdjustable = _talks->isAdjustable;

    const bool isHaggling = state >= improveWageOffer && state <= finalOffer;
    ShowMood(state == ultimatum || state == ultimatumThreshold ? Mood::Cross
             : isHaggling                                      ? Mood::Neutral
                                                               : Mood::Pleased);
    // It is his trust in the user: a smile beside a demand would be taken for his mood.
    screen["mood"].Show(state < finalOffer || state == feeAgreed).Value(_talks->Confidence());
    // Before that he is just saying it.
    if (screen["demand"].Show(isHaggling || state == ultimatum || state == ultimatumThreshold).IsShown())
        screen["demand"].Text(_talks->DemandText().Text());

    screen["accept"].Style(_talks->backButton.empty() ? "" : "deliberate"); // he may sign at once
    ShowFigure(screen["wage"], _talks->wage, Cash(_talks->GetActualWageOffer()), isAdjustable);
    ShowFigure(screen["years"], _talks->term, YearsText(_talks->term.amount).Text(), isAdjustable);
    screen["signing"].Show(_talks->ShowsSigningOnFee() && _talks->signingOnFeeAmount.highest > 0);
    ShowFigure(screen["signingFee"], _talks->signingOnFeeAmount, Cash(_talks->signingOnFeeAmount.amount), isAdjustable);
    screen["expiry"].Text(_talks->ExpiryText().Text());
    if (const Sentence caution = _talks->Caution(); screen["caution"].Show(!caution.term.empty()).IsShown())
        screen["caution"].Text(caution.Text());
    if (state != feeAgreed) // once he has signed, the funds have paid for him already
        ShowCosts();
}

void StaffRenewContractPopUp::ShowCosts()
{
    const View screen = *this;
    const ContractTalks::Costs costs = _talks->GetCosts();
    const int funds = Talks::AvailableFunds();
    const char* tone = costs.signing.IsOverFunds() ? "bad" : "";
    screen["share"].Value(costs.signing.Total(), std::max(funds, 1)).Style(tone);
    const bool isChairman = User().userRole == UserRole::Chairman;
    screen["fromFunds"].Money(costs.signing.Total())["label"].Term(isChairman ? "TalksPaidAtOnce" : "TalksThisSeason");
    screen["left"].Money(costs.signing.FundsLeft())["text"].Style(tone);
    screen["wagesLeft"].Text(_talks->AvailableWagesText().Text());

    std::vector<View::Fact> items = {{"TalksAnnualWage", Cash(costs.annualWage)},
                                     {"TalksAgentFee", Cash(costs.agentFee)}};
    if (costs.signingOnFee > 0 && !_talks->ShowsSigningOnFee())
        items.push_back({"TalksSigningOnFee", Cash(costs.signingOnFee)});
    if (costs.transferFee > 0)
        items.push_back({_talks->player ? "TalksTransferFee" : "TalksCompensation", Cash(costs.transferFee)});
    if (costs.payOffs > 0)
        items.push_back({"TalksPayOffs", Cash(costs.payOffs)});
    if (const auto [wages, fees] = costs.hisStaff; wages > 0)
    {
        items.push_back({"TalksHisStaffFees", Cash(fees)});
        items.push_back({"TalksHisStaffWages", Sentence{"TalksPerWeek", {Cash(wages)}}.Text()});
    }
    items.push_back({"TalksFirstYear", Cash(costs.firstYear)});
    items.push_back({_talks->IsRenewal() ? "TalksWholeExtension" : "TalksWholeContract", Cash(costs.wholeContract)});
    if (const std::optional<int> budget = TransferBudgetOfChairman(); budget && _talks->player)
    {
        const int forecast =
            SeasonProjection::Of(*MyClub(), Money::Held(costs.signing.paidAtOnce), costs.signing.newWages)
                .closingBalance;
        const std::int64_t offersOut = CostOfOpenOffers(_talks->player),
                           left = *budget - costs.signing.Total() - offersOut;
        if (offersOut > 0)
            items.push_back({"TalksOffersOut", Cash(offersOut)});
        items.push_back({"RaiseTransferBudgetLeft", Cash(left), left < 0 ? "bad" : ""});
        items.push_back({"AccountsProjectedBalance", Cash(forecast), forecast < 0 ? "bad" : ""});
    }
    screen["costs"].Facts(items);
}
