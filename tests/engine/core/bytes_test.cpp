#include "engine/core/bytes.h"

#include <gmock/gmock.h>

using namespace engine;

namespace
{
enum class Booking : std::uint8_t { None, Yellow, Red };

struct MatchRecord
{
    std::string referee;
    Booking booking = Booking::None;
    int clubID = 0;
    int minute = 0;
    std::uint64_t crowd = 0;
    float rating = 0;
    double share = 0;
    bool derby = false;
    Date played;
    std::vector<int> scorers;

    template <class Archive>
    void Fields(Archive& io)
    {
        io.Text(referee);
        io.Byte(booking);
        io.Int16(clubID);
        io.SignedByte(minute);
        io.Int64(crowd);
        io.Real(rating);
        io.Real64(share);
        io.Bool(derby);
        io.Day(played);
        io.ByteList(scorers, [&](auto& scorer) { io.Int32(scorer); });
    }
    bool operator==(const MatchRecord&) const = default;
};

const MatchRecord kFinal{
    "é", Booking::Red, -20, -1, 0xfedcba9876543210, 7.5f, 0.1, true, Date(2026, 6, 23), {9, -10},
};

std::string ErrorOf(const std::function<void()>& read)
{
    try
    {
        read();
    }
    catch (const std::exception& error)
    {
        return error.what();
    }
    return "no error";
}
}

TEST(Bytes, RecordHasTheDocumentedBytesAndComesBackWhole)
{
    const Bytes data = ToBytes(kFinal);
    const Bytes expected{
        2,    0,    0xc3, 0xa9,                               // text
        2,    0xec, 0xff, 0xff,                               // red card, club -20, minute -1
        0x10, 0x32, 0x54, 0x76, 0x98, 0xba, 0xdc, 0xfe,       // crowd
        0,    0,    0xf0, 0x40,                               // 7.5
        0x9a, 0x99, 0x99, 0x99, 0x99, 0x99, 0xb9, 0x3f,       // 0.1
        1,    0x74, 0xb4, 0,    0,                            // derby, 46196
        2,    9,    0,    0,    0,    0xf6, 0xff, 0xff, 0xff, // scorers
    };
    EXPECT_EQ(data, expected);
    EXPECT_EQ(FromBytes<MatchRecord>("final", data), kFinal);
}

TEST(Bytes, RecordCutShortAnywhereIsRefusedByNameAndField)
{
    const Bytes whole = ToBytes(kFinal);
    for (std::size_t length = 0; length < whole.size(); ++length)
    {
        const Bytes cut(whole.begin(), whole.begin() + static_cast<std::ptrdiff_t>(length));
        const std::string error = ErrorOf([&] { FromBytes<MatchRecord>("Matches.rud", cut); });
        EXPECT_THAT(error, testing::AllOf(testing::HasSubstr("Matches.rud"), testing::HasSubstr("bytes_test.cpp:")))
            << "cut after " << length;
    }
}

TEST(Bytes, TextsOfOddLength)
{
    std::string text = "kept";
    const Bytes negative{0xff, 0xff, 'x'};
    ByteReader reader("test", negative);
    reader.Text(text);
    EXPECT_EQ(text, "");
    EXPECT_EQ(reader.At(), 2u);

    // 32,767 bytes would end inside the 16,384th letter.
    ByteWriter writer;
    std::string letters;
    for (int i = 0; i < 20000; ++i)
        letters += "é";
    writer.Text(letters);
    ByteReader("test", writer.Data()).Text(text);
    EXPECT_EQ(text, letters.substr(0, 32766));
}

TEST(Bytes, ListThatOutgrewItsCountKeepsItsNewestEntries)
{
    MatchRecord record;
    for (int scorer = 0; scorer < 300; ++scorer)
        record.scorers.push_back(scorer);
    const auto read = FromBytes<MatchRecord>("final", ToBytes(record));
    EXPECT_EQ(read.scorers.size(), 255u);
    EXPECT_EQ(read.scorers.back(), 299);
}
