#pragma once

#include "messages/mail/mail.h"

#include <functional>
#include <optional>

struct MailAnswer
{
    std::string caption;
    int coins = 0;
    /// It changes something; other answers only lead to a screen, or away from the mail.
    bool isDecision = false;
    bool onlyLeaves = false;
};

/// What he is asked once more before an answer that he couldn't take back. Title and deed are terms.
struct MailQuestion
{
    const char* title;
    std::string words;
    const char* deed;
};

/// A mail as it reads today: its words, whom it shows, and what the user can say to it.
struct MailPage
{
    std::string body;
    Player* player = nullptr;
    bool canOpenProfile = true;
    Staff* staff = nullptr;
    Club* club = nullptr;
    std::optional<int> sponsor;
    std::vector<Player*> players;
    bool isComparison = false; // those players are the user's best in the position of the one
    std::vector<Staff*> applicants;

    std::optional<MailAnswer> back, accept;
    bool offersSquadReport = false;
    /// It asked for something that can no longer be done.
    bool hasLapsed = false;
};

/// One of these at most; with none the sender is a silhouette.
struct SenderLook
{
    const Staff* staff = nullptr;
    std::optional<int> seed = {};
    const Club* wearing = nullptr; // with the seed
    bool isGrave = false;
};

/// What is left for a screen to do when an answer has taken effect.
struct MailOutcome
{
    bool leavesMail = false;
    std::function<void()> show = {};
};

/// Reading and answering, with or without a screen. All about one kind is its row in messages/mail/kinds/.
class MailReader
{
public:
    /// The mail is read from now on, and holds the days up only while there is something to answer.
    static MailPage Open(Mail& mail);
    static MailPage Compose(const Mail& mail);
    /// It holds the days up, or leaves the inbox in a few days with a decision that nobody has made.
    static bool IsPressing(const Mail& mail);
    static std::string GetSender(const Mail& mail);
    /// The term that greets the user, with places for his first name and his surname.
    static std::string GetSalutation(const Mail& mail);
    /// The term that ends the letter, with a place for the sender.
    static std::string GetSignOff(const Mail& mail);
    static SenderLook GetSenderLook(const Mail& mail);
    /// None when little hangs on accepting.
    static std::optional<MailQuestion> GetQuestionBeforeAccepting(const Mail& mail);
    /// An answer that the page doesn't offer does nothing.
    static MailOutcome OnAccept(Mail& mail);
    static MailOutcome OnBack(Mail& mail);
};
