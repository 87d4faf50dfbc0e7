#pragma once

#include "messages/ticker_tape_panel_type.h"

#include <optional>
#include <string>

class Club;
class Player;
class Staff;

/// One thing that somebody has to say to the user. What the parameters mean stands in the row of its kind.
struct TickerTapeEntry
{
    using TickerTapePanelType = ::TickerTapePanelType;
    enum class TickerTapeOverlayType { standard = 0, social = 1 };

    static constexpr const char* kJsonType = "TickerTapeEntry";
    static constexpr bool kMissingIsZero = true;
    static constexpr int kNone = -1;

    // One of these four speaks.
    int staffID = kNone; // a caretaker's is a number for his seat
    int playerID = kNone;
    int clubID = kNone;
    int agent = kNone;
    TickerTapePanelType panelType{};
    std::string backBtnText = {}; // keys of terms; no back button without one
    std::string advanceBtnText = {};
    int delay = 0; // days until it is due
    int param1 = kNone;
    int param2 = kNone;
    int param3 = kNone;
    std::string stringParam = {};
    int wording = 0; // its turn among the wordings of its text

    template <class Archive>
    void JsonFields(Archive& io);

    bool IsDue() const { return delay < 1; }
    Staff* GetMsgStaff() const;
    Player* GetMsgPlayer() const { return GetPlayer(playerID); }
    Club* GetMsgClub() const { return GetClub(clubID); }
    void SetMsgStaff(const Staff* speaker);
    void SetMsgPlayer(const Player* speaker);
    void SetMsgClub(const Club* speaker);
    bool IsSaidBy(const Staff& person) const;
    bool HasSameSpeakerAs(const TickerTapeEntry& other) const;

    /// None for a negative id.
    static Player* GetPlayer(int playerID);
    static Staff* GetStaff(int staffID);
    static Club* GetClub(int clubID);

    /// The words as they would be spoken now; none when the matter has passed. messages/dialogues/dialogues.cpp
    static std::optional<std::string> GetMessage(const TickerTapeEntry& entry);
};
