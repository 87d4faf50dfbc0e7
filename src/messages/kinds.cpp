#include "messages/kinds.h"

#include "messages/dialogues/table/row.h"
#include "messages/mail/table/mail_row.h"
#include "messages/paper/story.h"

void CheckKinds()
{
    letters::RowOf({});
    dialogue::RowOf({});
    paper::RowOf({});
}
