#include "pitch/ball/ball_look_up.h"
#include "pitch/on_the_pitch.h"
#include "test_folders.h"
#include "tools/pitch/data/repertoire.h"

#include <nlohmann/json.hpp>

using engine::Bytes;
using engine::Files;
using PitchData = OnThePitch;

TEST_F(PitchData, ADamagedFileIsRefusedByName)
{
    const auto cut = [](Bytes& file) { file.resize(file.size() - 3); };
    const auto overwrite = [](std::size_t at, std::uint8_t with) {
        return [=](Bytes& file) { std::fill_n(&file[at], 4, with); };
    };
    const auto withoutEnd = [](Bytes& file) { file[file.size() - 2] = 0; };
    const std::pair<const char*, std::function<void(Bytes&)>> cases[] = {
        {"DB", cut},
        {"DB", overwrite(4, 0x7f)},       // the number of stands
        {"DB", overwrite(68 + 20, 0)},    // a length
        {"DB", overwrite(68 + 56, 0xff)}, // where its commands are
        {"OPCODES", cut},
        {"OPCODES", withoutEnd},
        {"OPCODES", overwrite(4, 9)},
        {"table3", cut},
        {"table3", overwrite(40, 0xff)},
        {"SaveLookUp", [](Bytes& file) { file.push_back(0); }},
        {"HVQ/TACTICS/Frm_532", cut},
        {"HVQ/TACTICS/Frm_532", overwrite(800, 0x7f)},
    };
    const Files::Path shipped = Files::ShippedFolder();
    for (const auto& [name, damage] : cases)
    {
        Bytes file = Files::Read(Resources::Find(name));
        damage(file);
        const TemporaryFolder folder;
        Files::CreateFolder(folder.Path() / "pitch/HVQ/TACTICS");
        Files::Write(folder.Path() / "pitch" / name, file);
        Files::UseShippedFolder(folder.Path());
        const auto load = [] {
            AnimDB::Initialise();
            HVQEngine::SetUp();
        };
        EXPECT_THAT(load, testing::ThrowsMessage<std::exception>(testing::HasSubstr(name)));
        Files::UseShippedFolder(shipped);
    }
}

TEST_F(PitchData, EveryAnimationCarriesHimAsItsClipAndEntrySay)
{
    ASSERT_EQ(AnimDB::db->dbentries.size(), repertoire::All().size());
    for (const Anim& entry : AnimDB::db->dbentries)
    {
        const repertoire::Skill& skill = repertoire::All()[entry.iID];
        const figure::Motion motion(skill.movement);
        SCOPED_TRACE(skill.name);
        AnimCtrl control;
        control.StartAnim(entry, 0, {}, true);
        Vector2 moved{};
        int facing = 0;
        float lowest = 0, slide = 0;
        figure::Body last(motion.PoseAt(0));
        for (int frame = 1; frame <= motion.Frames(); ++frame)
        {
            for (int tick = 0; tick < AnimDB::kTicksPerFrame; ++tick, moved += control.vAnimVel2)
                facing = control.Update2(1, facing);
            const figure::Body body(motion.PoseAt(frame));
            for (const Vector3& joint : body.at)
                lowest = std::min(lowest, joint.y);
            for (figure::Joint toe : {figure::LeftToeBase, figure::RightToeBase})
                if (entry.iState == AnimState::RUN && std::max(body.at[toe].y, last.at[toe].y) < 0.026f)
                    slide = std::max(slide, glm::distance(motion.OnGround(frame, body.at[toe]),
                                                          motion.OnGround(frame - 1, last.at[toe])));
            last = body;
        }
        const Vector3 travelled(moved.x, 0, moved.y);
        EXPECT_LT(glm::distance(travelled, entry.TotalMoveInFeet()), 0.01f);
        EXPECT_LT(glm::distance(travelled * PitchView::feetToMeters, motion.PlaceAt(motion.Frames())), 0.01f);
        EXPECT_EQ(facing, D4096ToDir(entry.iFinalFacing));
        EXPECT_NE(control.bFinished, motion.Loops());
        EXPECT_GT(lowest, -0.03f) << "a limb is in the ground";
        EXPECT_LT(slide, 0.01f) << "a planted foot slides";
    }
}

TEST_F(PitchData, AClipIsRightHandedGltfOfTheWholeSkeleton)
{
    const Anim& kick = *AnimDB::FindAnimExact(AnimState::KICK, AnimDB::FROM_RUN, AnimDB::KICK_P1::TYPE_SHOT,
                                              AnimDB::KICK_P2::FOOT_RIGHT, 0);
    const std::string file = Files::ReadText(kick.clip);
    const auto at = [&]<class Value>(std::size_t offset, Value value) {
        return std::memcpy(&value, &file.at(offset), sizeof value), value;
    };
    ASSERT_EQ(file.substr(0, 4), "glTF");
    ASSERT_EQ(at(8, 0u), file.size());
    const auto json = nlohmann::json::parse(file.substr(20, at(12, 0u)));

    // Poses the skeleton as any viewer would, at the moment of contact.
    const auto sample = [&](int channel, auto value) {
        const std::size_t view =
            json["accessors"][json["animations"][0]["samplers"][channel]["output"].get<int>()]["bufferView"];
        return at(28 + at(12, 0u) + json["bufferViews"][view]["byteOffset"].get<int>() +
                      kick.TicksToContact() * sizeof value,
                  value);
    };
    Vector3 foot = sample(0, Vector3());
    Quaternion turn(1, 0, 0, 0);
    for (int joint : {figure::Hips, figure::RightUpLeg, figure::RightLeg, figure::RightFoot})
    {
        const auto& offset = json["nodes"][joint]["translation"];
        foot += joint == figure::Hips
                    ? Vector3(0)
                    : turn * Vector3(offset[0].get<float>(), offset[1].get<float>(), offset[2].get<float>());
        ASSERT_EQ(json["animations"][0]["channels"][joint]["target"]["node"], joint);
        const auto [x, y, z, w] = sample(joint, std::array<float, 4>());
        turn *= Quaternion(w, x, y, z);
    }
    EXPECT_EQ(json["nodes"][figure::RightFoot]["name"], "MR_RightFoot");
    EXPECT_LT(glm::distance(foot, repertoire::All()[kick.iID].ball * Vector3(-1, 1, 1)), 0.22f);
}

TEST_F(PitchData, EverySideLinesUpTheRightWayRound)
{
    for (int formation = 0; formation < TDBFormInfo::kPresets; ++formation)
        for (int period : {1, 2})
        {
            Highlight move = Move({PassTo(9), Shot(9, Did::Goal)}, period);
            move.homeFormation = move.awayFormation = formation;
            spectator.Start(move);
            const float end = period == 1 ? 1 : -1;
            for (const HVQPlayer& player : match.pPlayers)
            {
                SCOPED_TRACE(fmt::format("formation {}, period {}, figure {}", formation, period, player.Figure()));
                const FormPlayer& place = TDBFormInfo::data[formation].info->GetFormPlayer(player.iPosIDX);
                const float toHisRight = player.vFormPosBase.x * player.fAttackDir;
                if (place.side != FormPlayer::ESIDE::CENTER)
                {
                    EXPECT_EQ(toHisRight > 0, place.side == FormPlayer::ESIDE::RIGHT);
                }
                if (player.iTeam == 1 && place.role <= FormPlayer::EROLE::DEF)
                {
                    EXPECT_GT(player.vPos.z * end, Match::GetBallPosition().z * end) << "defenders are goal side";
                }
            }
        }
}
