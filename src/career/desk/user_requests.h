#pragma once

/// What the user brings up himself. Each only opens the conversation; his answer in it decides.
namespace UserRequests
{
void ChangePhilosophy();
/// A chairman sells his club instead.
bool MayResign();
void Resign();
void RestartGame();
}
