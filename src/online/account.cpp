#include "online/cloud_data_manager.h"

#include "competitions/competition_manager.h"
#include "engine/core/guard.h"
#include "engine/core/log.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "online/support.h"
#include "show/notices.h"
#include "world/my_club.h"
#include "world/records/club.h"

using engine::Terms;

static OnlineService::Answer<LoginSession> KeepSession(OnlineService::Answer<> answer)
{
    return [answer](const Reply<LoginSession>& session) {
        if (!session)
        {
            engine::Log::Warning("The login was refused: {}", session.refusal.report);
            return answer(session.refusal);
        }
        CloudDataManager::LoginSuccess(*session);
        answer(std::monostate());
    };
}

static OnlineService::Answer<> KeepEmailLinked(OnlineService::Answer<> answer)
{
    return [answer](const Reply<>& reply) {
        if (reply)
        {
            CloudDataManager::hasLinkedEmailAddress = true;
            CloudDataManager::accountChanged.Raise();
        }
        answer(reply);
    };
}

void CloudDataManager::DoDeviceLogin(OnlineService::Answer<> answer)
{
    OnlineService::Get().LoginWithDevice(OnlineService::DeviceID(), KeepSession(answer));
}

void CloudDataManager::LoginWithEmail(const std::string& email, const std::string& password,
                                      OnlineService::Answer<> answer)
{
    OnlineService::Get().LoginWithEmail(email, password, KeepSession(KeepEmailLinked(answer)));
}

void CloudDataManager::CreateAccount(const std::string& email, const std::string& password,
                                     OnlineService::Answer<> answer)
{
    const auto create = [=] { OnlineService::Get().AddEmailAndPassword(email, password, KeepEmailLinked(answer)); };
    if (IsSignedIn())
        create();
    else
        DoDeviceLogin([=](const Reply<>& login) { login ? create() : answer(login); });
}

/// A career that is in play gives the account its name on the leaderboards.
void CloudDataManager::LoginSuccess(const LoginSession& session)
{
    entityId = session.entityId;
    entityType = session.entityType;
    backendPlayerID = session.playerID;
    sessionTicket = session.ticket;
    hasLinkedEmailAddress = false;
    if (session.account)
        CheckForEmailLogin(*session.account);
    SetInternetAvailable(true);
    if (MyClub())
        UpdateDisplayName();
    accountChanged.Raise();
}

void CloudDataManager::CheckForEmailLogin(const AccountInfo& account)
{
    if (!account.email.empty())
        hasLinkedEmailAddress = true;
}

void CloudDataManager::CheckInternetConnection(Callback<> OnConnected, Callback<> OnNotConnected)
{
    const bool hasNetwork = OnlineService::Get().HasNetwork();
    if (const Callback<>& tell = hasNetwork ? OnConnected : OnNotConnected)
        tell();
    if (hasNetwork)
        OnlineService::Get().Ping([OnNotConnected](const Reply<>& reply) {
            if (!reply && OnNotConnected)
                OnNotConnected();
        });
}

void CloudDataManager::PerformInternetCheck()
{
    CheckInternetConnection([] { SetInternetAvailable(true); }, [] { SetInternetAvailable(false); });
}

void CloudDataManager::SetInternetAvailable(bool available)
{
    internetAvailable = available;
    if (available)
        internetConnectionEstablished.Raise();
}

void CloudDataManager::GetServerDate(Callback<engine::DateTime> success, Callback<> failure)
{
    const auto answer = [success, failure](const Reply<engine::DateTime>& now) {
        if (now && success)
            success(*now);
        else if (!now && failure)
            failure();
    };
    if (internetAvailable && IsSignedIn())
        OnlineService::Get().GetTime(answer);
    else
        answer(OnlineService::Offline());
}

void CloudDataManager::DeleteUserData()
{
    OnlineService::Get().DeleteAccount([](const Reply<DeletionReceipt>& receipt) {
        if (!receipt)
        {
            engine::Log::Warning("The account was not deleted: {}", receipt.refusal.report);
            return Show::Notification(Terms::Get("AccountNotDeleted"), receipt.refusal.report, true);
        }
        hasLinkedEmailAddress = false;
        entityId = entityType = backendPlayerID = sessionTicket = "";
        accountChanged.Raise();
        std::string body;
        for (const std::string& title : receipt->titles)
            body += "player removed from " + title + Terms::Get("NewLine");
        body += "JobReceiptId = " + receipt->id + Terms::Get("NewLine");
        Show::Notification(Terms::Get("AccountDeleted"), "", false);
        Support::WriteMail(Terms::Get("AccountDeletionSubject"), body);
    });
}

/// Countries without a league have no event.
void CloudDataManager::SendNewJobAdjustEvents()
{
    const Club* club = MyClub();
    if (!club || CompetitionManager::GetLeagueCountForCountry(club->GetCountry()) == 0)
        return;
    const std::string event = fmt::format("NewJobEvent{}", static_cast<int>(club->GetCountry()));
    SendAdjustEvent(engine::Settings::GetText(event, event));
}

void CloudDataManager::SendAdjustEvent(const std::string& eventID)
{
    if (!eventID.empty() && internetAvailable)
        engine::Guard(std::source_location::current(), [&] { OnlineService::Get().TrackEvent(eventID); });
}
