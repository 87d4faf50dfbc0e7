#include "engine/core/json.h"

#include "engine/core/enum_names.h"

#include <gmock/gmock.h>

using namespace engine;

namespace
{
enum class Position { GK, CB, LB, Count };

struct Request
{
    static constexpr const char* kJsonType = "Request";
    int playerID = -1;
    Position position = Position::GK;
    std::optional<float> wage;
    std::shared_ptr<Request> linked;

    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("playerID", playerID);
        io("position", position);
        io("wage", wage);
        io("linked", linked);
    }
};

struct Market
{
    static constexpr const char* kJsonType = "Market";
    OrderedMap<std::string, std::vector<Request>> requests;
    OrderedMap<int, Date> bids;
    std::array<std::optional<std::vector<int>>, 2> roles;
    std::string name;
    std::uint64_t spent = 0;
    bool open = false;
    Date opened;

    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("_requests", requests);
        io("bids", bids);
        io("roles", roles);
        io("name", name);
        io("spent", spent);
        io("open", open);
        io("opened", opened);
    }
};

struct Bid
{
    static constexpr const char* kJsonType = "Bid";
    static constexpr bool kMissingIsZero = true;
    int staffID = -1;
    std::string note = "new";

    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("staffID", staffID);
        io("note", note);
    }
};

template <class Value>
Value ReadBack(std::string_view text)
{
    Value value{};
    FromJson(text, value);
    return value;
}
}

TEST(Json, SideFileHasTheDocumentedFormAndComesBackWhole)
{
    Market market;
    market.requests["CB"] = {{7, Position::LB, 1.5f, nullptr}};
    market.requests["GK"] = {};
    market.bids[40000] = Date(2026, 6, 23);
    market.bids[-3] = {};
    market.roles[1] = {4, 0};
    market.name = "Grüße \"\n";
    market.spent = 18446744073709551615u;
    const std::string text = ToJson(market);
    EXPECT_EQ(text, R"({"$type":"Market",)"
                    R"("_requests":{"$type":"Map<List<Request>>",)"
                    R"("CB":{"$type":"List<Request>","$values":[)"
                    R"({"$type":"Request","playerID":7,"position":2,"wage":1.5}]},)"
                    R"("GK":{"$type":"List<Request>","$values":[]}},)"
                    R"("bids":{"$type":"Map<Date>","40000":"2026-06-23T00:00:00","-3":"0001-01-01T00:00:00"},)"
                    R"("roles":{"$type":"List<List<Number>>","$values":[null,)"
                    R"({"$type":"List<Number>","$values":[4,0]}]},)"
                    R"("name":"Grüße \"\n","spent":18446744073709551615})");

    const auto back = ReadBack<Market>(text);
    EXPECT_EQ(ToJson(back), text);
    EXPECT_EQ(back.requests.Keys(), (std::vector<std::string>{"CB", "GK"}));
    EXPECT_EQ(back.bids, market.bids);
    EXPECT_FALSE(back.roles[0].has_value());
}

TEST(Json, ZeroComesBackAsZeroWhateverTheStartValue)
{
    Request request;
    request.playerID = 0;
    EXPECT_EQ(ToJson(request), R"({"$type":"Request","playerID":0})");
    EXPECT_EQ(ReadBack<Request>(ToJson(request)).playerID, 0);
    EXPECT_EQ(ReadBack<Request>("{}").playerID, -1);

    Bid bid{0, ""};
    EXPECT_EQ(ToJson(bid), R"({"$type":"Bid"})");
    bid = ReadBack<Bid>("{}");
    EXPECT_EQ(bid.staffID, 0);
    EXPECT_EQ(bid.note, "");
}

TEST(Json, ReferenceBackToARecordBeingWrittenIsLeftOut)
{
    const auto first = std::make_shared<Request>();
    first->linked = std::make_shared<Request>();
    first->linked->linked = first;
    EXPECT_EQ(ToJson(first), R"({"$type":"Request","playerID":-1,"linked":{"$type":"Request","playerID":-1}})");
    first->linked = nullptr;
}

TEST(Json, ReaderTakesMembersInAnyOrderAndSkipsUnknownOnes)
{
    const auto requests = ReadBack<std::vector<Request>>(
        R"({"$values": [{"wage": 2, "later": {"a": [1]}, "playerID": 5, "$type": "Other"}, null, {}], "$type": "x"})");
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_EQ(requests[0].playerID, 5);
    EXPECT_EQ(requests[0].wage, 2.0f);
    EXPECT_EQ(requests[1].playerID, -1);
}

TEST(Json, DamagedTextIsRefusedWithItsPlace)
{
    for (const char* text : {"", "{", "[]", "7", R"({"playerID":"seven"})", R"({"playerID":2147483648})",
                             R"({"playerID":1.5})", R"({"position":[]})", R"({"linked":3})"})
        EXPECT_THROW(ReadBack<Request>(text), std::runtime_error) << text;
    for (const char* text : {R"({"opened":"2026-02-30T00:00:00"})", R"({"opened":"soon"})", R"({"spent":-1})",
                             R"({"bids":{"4x":null}})", R"({"roles":{}})"})
        EXPECT_THROW(ReadBack<Market>(text), std::runtime_error) << text;
    EXPECT_THAT([] { ReadBack<Request>(R"({"playerID":"seven"})"); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("\"playerID\" of Request")));

    // A text that was cut inside a character is still written as valid JSON.
    Bid bid;
    bid.note = "caf\xc3";
    EXPECT_EQ(ReadBack<Bid>(ToJson(bid)).note, "caf\xef\xbf\xbd");
}

namespace league
{
enum class Country : std::int16_t { None = -1, Wales = 130, Everywhere = 911 };
}

TEST(EnumNames, MembersHaveTheNamesOfTheCode)
{
    EXPECT_EQ(NameOf(Position::CB), "CB");
    EXPECT_EQ(NameOf(static_cast<Position>(77)), "77");
    EXPECT_EQ(FromName<Position>("Count"), Position::Count);
    EXPECT_EQ(FromName<Position>("cb"), std::nullopt);

    EXPECT_EQ(NameOf(league::Country::Everywhere), "Everywhere");
    EXPECT_EQ(NameOf(league::Country::None), "None");
    EXPECT_EQ(FromName<league::Country>("Wales"), league::Country::Wales);
}
