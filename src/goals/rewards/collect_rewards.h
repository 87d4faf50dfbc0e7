#pragma once

/// Claims all that waits for the user, as he would on the screens: the season's rewards, the day's gifts, completed
/// challenges and the queue.
void CollectRewards();
