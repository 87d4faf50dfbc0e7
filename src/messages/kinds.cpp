#include "messages/kinds.h"

#include "messages/dialogues/table/row.h"
#include "messages/mail/table/mail_row.h"
#include "messages/paper/story.h"
#include "messages/press/pre_match_conference.h"

void CheckKinds()
{
    letters::RowOf({});
    dialogue::RowOf({});
    paper::RowOf({});
    MatchDayPrePressConference::CheckQuestions();
}
