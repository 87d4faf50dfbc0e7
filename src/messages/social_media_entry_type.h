#pragma once

/// What a post of the league news feed tells.
enum class SocialMediaEntryType : int {
    NewsBarEndofDec,
    NewsBarEndofSeason,
    NewsBarFreeTransfer,
    NewsBarLoan,
    NewsBarLoan1m,
    NewsBarLoan3m,
    NewsBarTransfer,
    NewsBarYouthPromoted,
    NewsBarManagerAppointed,
    NewsBarStaffAppointed,
    NewsBarStaffLeft,
    NewsBarManagerSacked,
    NewsBarInjury,
    NewsNoRenew,
};
