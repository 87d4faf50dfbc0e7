#pragma once

/// What a season has brought the user at his club: its title, its promotion or relegation, its records. They are
/// entered once, when he leaves after the last match or when the next season takes its place. Whoever has come in its
/// last weeks has no part in it.
namespace SeasonBooks
{
void Close();
}
