#include "screens/transfers/talks/loan_agreement_popup.h"

#include "engine/text/terms.h"
#include "transfers/deals/signing_forecast.h"
#include "world/date_manager.h"
#include "world/util/utils.h"

namespace
{
struct ClauseWords
{
    const char *name, *meaning;
};

ClauseWords WordsFor(LoanType clause)
{
    if (clause == LoanType::standard)
        return {"LoanNoClause", nullptr};
    return clause == LoanType::optionToBuy ? ClauseWords{"Option to Buy", "OptiontobuyText"}
                                           : ClauseWords{"obligationtobuy", "OTBnoobligation"};
}

std::string EndOf(const BorrowingTalks::Option& option)
{
    return option.expiry == DateManager::GetEndOfSeasonDate() ? engine::Terms::Get("LoanEndOfSeason")
                                                              : Utils::ToDateString(option.expiry, "d MMM yyyy");
}

/// Nobody checks a fee that falls due when the loan ends, so the user should.
const char* ToneOfFee(int fee) { return fee > Talks::AvailableFunds() ? "warn" : ""; }

void ShowChoice(View row, const BorrowingTalks::Option& option)
{
    row["caption"].Term("LoanChoice", Cash(option.wage), engine::Terms::Get(WordsFor(option.loanType).name));
}
}

void LoanAgreement_Popup::Bind(engine::Binder& layout)
{
    TalkPanel::Bind(layout);
    OnButton(layout, "ShortTerm", &BorrowingTalks::OnShortTerm);
    OnButton(layout, "LongTerm", &BorrowingTalks::OnLongterm);
    OnButton(layout, "Reject", &BorrowingTalks::OnRejectOptions);
    layout.On("Accept", [this] {
        Answer([this] {
            _talks->OnAcceptOption1();
            ShowNegotiator(*this, _talks->speaker);
        });
    });
}

void LoanAgreement_Popup::ShowSubject()
{
    const View screen = *this;
    ShowDealFor(screen, "LoanTalksFor", _talks->player);
    screen["funds"].Money(Talks::AvailableFunds());
    ShowChoice(screen["short"], _talks->options.front());
    ShowChoice(screen["long"], _talks->options.back());
}

void LoanAgreement_Popup::ShowTalks()
{
    using enum BorrowingTalks::LoanNegState;
    TalkPanel::ShowTalks();
    const View screen = *this;
    const auto state = _talks->negState;
    screen["lengths"].Show(state == loanTermQuestion);
    screen["offer"].Show(state == showOffers || state == showObligationToBuyTerms);
    const Sentence caution = state == showOffers ? CautionOfCost(_talks->options.front().Cost()) : Sentence{};
    if (screen["caution"].Show(!caution.term.empty()).IsShown())
        screen["caution"].Text(caution.Text());
    if (state == showOffers)
        ShowTerms();
    else if (state == showObligationToBuyTerms)
        ShowContract();
}

void LoanAgreement_Popup::ShowTerms()
{
    const View screen = *this;
    const BorrowingTalks::Option& option = _talks->options.front();
    const ClauseWords clause = WordsFor(option.loanType);
    std::vector<View::Fact> terms = {{"LoanWageShare", Cash(option.wage)}};
    if (const SigningCost cost = option.Cost(); cost.Total() > 0)
        terms.push_back({"LoanWagesSetAside", Cash(cost.Total()), cost.IsOverFunds() ? "bad" : ""});
    terms.push_back({"LoanRunsUntil", EndOf(option)});
    terms.push_back({"LoanCanBeRecalled", engine::Terms::Get(option.canRecall ? "LoanEndsEarlyForFee" : "FactNo")});
    if (clause.meaning)
        terms.push_back({clause.name, Cash(option.fee), ToneOfFee(option.fee)});
    else
        terms.push_back({"LoanBuyClause", engine::Terms::Get("LoanBuyClauseNone")});
    screen["terms"].Facts(terms);
    const bool endsEarly = option.expiry < DateManager::GetEndOfSeasonDate();
    const char* meaning = clause.meaning ? clause.meaning : endsEarly ? "LoanWagesComeBack" : nullptr;
    screen["meaning"].Text(meaning ? engine::Terms::Get(meaning) : "");
}

void LoanAgreement_Popup::ShowContract()
{
    const View screen = *this;
    const LoanAgreement& agreement = *_talks->loanAgreement;
    screen["terms"].Facts({{"Wage_PW", Cash(agreement.wage)},
                           {"TalksAgentFee", Cash(agreement.fee)},
                           {"TalksLength", YearsText(agreement.term).Text()},
                           {"TalksTransferFee", Cash(agreement.signingFee), ToneOfFee(agreement.signingFee)}});
    screen["meaning"].Term("OTBnoobligation");
}
