#include "protocol/AllRecords.h"
#include "protocol/ErrorCodes.h"
#include "protocol/Hex.h"
#include "protocol/Marshaler.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

template <class T>
std::string Written(const T& value) {
    Message message;
    CMyMarshaler::Write(message, value);
    return Hex(message.Bytes());
}

template <class... Values>
Message Bytes(Values... values) {
    Message message;
    (CMyMarshaler::Write(message, values), ...);
    return message;
}

/// Reads a value and tells how many bytes it took.
template <class T>
size_t Read(const Message& message, T& value) {
    MessageReader reader(message);
    CMyMarshaler::Read(reader, value);
    return reader.Offset();
}

}  // namespace

TEST(Record, BytesOnTheWire) {
    DateTime newYear(2020, 1, 1);
    for (auto [written, bytes] : std::vector<std::pair<std::string, std::string>>{
             {Written(std::vector<int32_t>{1, 2, 3}), "03 01 00 00 00 02 00 00 00 03 00 00 00"},
             {Written(std::vector<bool>{true, false}), "02 01 00"},
             {Written(Dictionary<uint8_t, int16_t>{{9, 1}, {2, 3}}), "02 09 01 00 02 03 00"},
             {Written(newYear), "00 00 7C 8B 4D 8E D7 08"},
             {Written(DateTime(newYear.Ticks(), DateTime::Kind::Utc)), "00 00 7C 8B 4D 8E D7 48"},
             {Written(CBowlingVector{123, 50, -2000, 359, 0, 90}), "7B 00 32 00 30 F8 67 01 00 00 5A 00"},
             {Written(CCollisionObstacle{-1, 0, 0}), "FF FF FF FF 00 00 00 00 00 00 00 00"},
             {Written(CEquipBallInfo{1001, 5, 6, 7}), "E9 03 00 00 05 06 07"},
             {Written(CEquipPinInfo{2, "", false}), "02 00 00 00 00 00"},
             {Written(CSendOnLineFriendInfo{"a", 18, true}), "02 61 00 12 00 00 00 01"},
             {Written(CPCWeeklyChallengeStatistics_CS{1, 2, 3}), "01 00 00 00 02 00 00 00 03 00 00 00"},
             {Written(COmniataJackpotKing{500}), "F4 01 00 00"},
             {Written(CRankingInfo{RankingType::League, RankingState::Started, 3, 1500, 12, {}, {}, 2, 5, {}, 20, 11}),
              "04 00 00 00 01 00 00 00 03 DC 05 00 00 00 00 00 00 0C 00 00 00"
              " 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00"
              " 02 00 00 00 05 00 00 00 00 00 00 00 00 00 00 00 14 00 00 00 0B 00 00 00"}})
        EXPECT_EQ(written, bytes);
}

TEST(Record, EndsAtAnUnknownEnumerationNumber) {
    CRankingInfo ranking;
    EXPECT_EQ(Read(Bytes(9, 1, uint8_t{3}), ranking), 4u);
    EXPECT_EQ(ranking.Type, RankingType::None);
    EXPECT_EQ(Read(Bytes(RankingType::Max, 7, uint8_t{3}), ranking), 8u);
    EXPECT_EQ(ranking.Type, RankingType::Max);
    EXPECT_EQ(ranking.Tier, 0);

    CActorInfo_FrameRecordInfo frames;
    Read(Bytes(6, 0.5f, 1), frames);
    EXPECT_EQ(frames.eType, eFrameType::eFrameType_Invalid);
    EXPECT_EQ(frames.fAverage, 0);

    // Alone it reads as 0, even where 0 is not what "none" is called.
    RankingType type = RankingType::None;
    Read(Bytes(9), type);
    EXPECT_EQ(type, RankingType::Single);
}

TEST(Record, CutShortKeepsDefaults) {
    CVIPMemberInfo member;
    EXPECT_EQ(Read(Bytes(true, true, uint8_t{1}), member), 2u);
    EXPECT_TRUE(member.IsVipMemberJoin);
    EXPECT_EQ(member.VipMemberJoinProductID, 0);  // the field that failed is zero

    CActorInfo_Extra account;
    Read(Bytes(5, 6), account);
    EXPECT_EQ(account.i32Stamina, 6);
    EXPECT_EQ(account.VipMemberInfo.VipMemberJoinProductID, -1);

    // A missing date or record inside does not end the one around it.
    CJackpotKingTopRankerHistory history;
    history.i64RewardPrize = 1;
    Read(Bytes(1, int16_t{2}, int16_t{3}), history);
    EXPECT_EQ(history.i64RewardPrize, 0);
}

TEST(Record, ListsAndDictionariesFromBadData) {
    std::vector<int32_t> list;
    Message              shortList;
    shortList.WriteCompact(3);
    shortList.Write(int64_t{1});
    Read(shortList, list);
    EXPECT_EQ(list, (std::vector<int32_t>{1, 0, 0}));

    Message endless;
    endless.WriteCompact(INT32_MAX);
    endless.Write(int32_t{5});
    Read(endless, list);
    EXPECT_EQ(list, (std::vector<int32_t>{5, 0}));

    Message negative;
    negative.WriteCompact(-1);
    EXPECT_EQ(Read(negative, list), 1u);
    EXPECT_TRUE(list.empty());

    for (auto [name, message, isBroken] : {std::tuple{"different keys", Bytes(uint8_t{2}, "a", 1, "b", 2), false},
                                           {"the same key twice", Bytes(uint8_t{2}, "a", 1, "a", 2), true},
                                           {"one pair missing", Bytes(uint8_t{2}, "a", 1), false},
                                           {"two pairs missing", Bytes(uint8_t{3}, "a", 1), true}}) {
        Dictionary<std::string, int32_t> dictionary;
        MessageReader                    reader(message);
        CMyMarshaler::Read(reader, dictionary);
        EXPECT_EQ(reader.Broken(), isBroken) << name;
    }

    DateTime      time;
    Message       late = Bytes(DateTime::MaxTicks + 1);
    MessageReader reader(late);
    CMyMarshaler::Read(reader, time);
    EXPECT_TRUE(reader.Broken());
}

TEST(Enums, KnowTheirMembers) {
    EXPECT_EQ(NameOf(COMMON_ERROR_CODE(-1)), "ERROR_EXCEPTION");
    EXPECT_EQ(NameOf(COMMON_ERROR_CODE(1)), "ERROR_SUCCESS");
    EXPECT_EQ(NameOf(COMMON_ERROR_CODE(2409)), "ERROR_GIFT_BOX_CANT_RECV_MAX_STAMINA");
    EXPECT_EQ(NameOf(COMMON_ERROR_CODE(3205)), "ERROR_CHANGE_GROUP_NOT_HAVE_INTERIOR");
    EXPECT_EQ(NameOf(COMMON_ERROR_CODE(7)), "7");
    EXPECT_TRUE(IsMember(eFrameType(7)));
    EXPECT_FALSE(IsMember(eFrameType(8)));
}

TEST(Enums, EffectIdsTellTheirKind) {
    EXPECT_EQ(CEffectType{120'301}.GetSkillType(), eEffectSkillType::PlayRewind);
    EXPECT_EQ(CEffectType{120'301}.GetUseType(), eEffectUseType::Active);
    EXPECT_EQ(CEffectType{120'301}.GetReverseSkill(), 20'301);
    EXPECT_EQ(CEffectType{20'301}.GetReverseSkill(), 120'301);
    EXPECT_EQ(CEffectType{250'000}.GetReverseSkill(), 0);
}

}  // namespace bowling
