#pragma once

#include "messages/dialogues/table/talk.h"
#include "messages/letter.h"
#include "messages/newspaper_data.h"

class Fixture;

/// One of each kind, with the people and values that its rule would give it, in a world that is made to suit. The tests
/// read them all, and `--screen` shows any of them. The user has a club with a full staff.
namespace samples
{
Club& Them();
Staff& Ours(StaffType post);
Player& OurPlayer();
Player& TheirPlayer();
Staff& Jobless();

Letter MailOf(MailType kind);
/// Due at once, and the next to be heard.
void Raise(TickerTapePanelType kind);
/// Some kinds tell another story when they are about somebody else. The match is the user's.
NewspaperData HeadlineOf(NewsPaperHeadline kind, const Fixture& match, bool isOtherStory = false);
}
