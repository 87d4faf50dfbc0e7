#include "engine/space/model.h"
#include "engine/space/shapes.h"

#include <gtest/gtest.h>

using namespace space;

namespace
{
bool Near(glm::vec3 a, glm::vec3 b) { return glm::distance(a, b) < 0.001f; }

// An arm of two joints that reaches to the right, and a clip that bends its elbow forwards.
Model Arm()
{
    Model model;
    Object& elbow = model.root->Add("Shoulder").Add("Elbow", Place{{1, 0, 0}});
    elbow.Add("Hand", Place{{1, 0, 0}});
    Mesh sleeve = Box({0, -0.1f, -0.1f}, {2, 0.1f, 0.1f}).Paint(engine::Rgb(0x0380FE));
    sleeve.joints = {{"Shoulder"}, {"Elbow", glm::inverse(elbow.ToWorld())}};
    for (Vertex& vertex : sleeve.vertices)
        vertex.Follow(0, 1, vertex.position.x / 2);
    const Material cloth{.name = "Cloth",
                         .dyes = {{Color{1, 0, 0}, Color{0, 1, 1}, Color{1, 1, 1}}},
                         .texture = {"kit:3", 64, 32, true},
                         .blend = Material::Blend::Glow,
                         .order = -2,
                         .sway = {1, 2, 3}};
    model.root->Add("Sleeve", sleeve, std::make_shared<Material>(cloth));
    model.clips = {{"Bend", {{"Elbow", {0, 2}, {}, {Turned(0), Turned(-90)}}}}};
    return model;
}
}

TEST(Shapes, HaveTheirOutsideOut)
{
    const Bend path[] = {{{0, 0, -1}, 0}, {{0, 0, -0.5f}, 0.5f}, {{0, 0, 0.5f}, 0.5f}, {{0, 0.1f, 1}, 0}};
    const Mesh box = Box({1, 1, 1}, {-1, -1, -1});
    for (const Mesh& mesh : {box, Mesh().Add(box, {.scale = {-1, 2, 1}}), Ball(0.01f, 8), Tube(path, 6),
                             Beam({-1, -1, 0}, {1, 1, 0}, 0.2f)})
        for (std::size_t i = 0; i < mesh.triangles.size(); i += 3)
        {
            const Vertex &a = mesh.vertices[mesh.triangles[i]], &b = mesh.vertices[mesh.triangles[i + 1]],
                         &c = mesh.vertices[mesh.triangles[i + 2]];
            EXPECT_GT(glm::dot(a.normal, a.position), 0);
            EXPECT_GT(glm::dot(glm::cross(b.position - a.position, c.position - a.position), a.normal), -1e-9);
        }
}

TEST(Models, ComeBackFromTheirFileAsTheyWere)
{
    const Model made = Arm(), read = Model::Read(made.Write());
    const Object &before = made.root->Get("Sleeve"), &after = read.root->Get("Sleeve");
    Material material = *after.material;
    EXPECT_EQ(material.color.ToHex(), "#FFFFFF");
    material.color = before.material->color;
    EXPECT_EQ(material, *before.material);
    EXPECT_EQ(after.mesh->triangles, before.mesh->triangles);
    EXPECT_EQ(after.mesh->joints[1].fromRest, before.mesh->joints[1].fromRest);
    const auto facts = [](const Vertex& v) {
        return std::tie(v.position, v.normal, v.uv, v.color, v.joints, v.weights);
    };
    EXPECT_TRUE(std::ranges::equal(after.mesh->vertices, before.mesh->vertices, {}, facts, facts));

    const std::unique_ptr<Object> copy = read.root->Clone();
    Rig rig(*copy);
    rig.Pose(read.GetClip("Bend"), 1);
    EXPECT_TRUE(Near(copy->Get("Hand").WorldPosition(), {1, 0, 1}));
    rig.Pose(read.GetClip("Bend"), 0, 0.5f);
    EXPECT_TRUE(Near(copy->Get("Hand").WorldPosition(), {1.7071f, 0, 0.7071f})) << "half way back";
    EXPECT_EQ(copy->Get("Sleeve").Joints()[1], copy->Find("Elbow"));
    EXPECT_TRUE(Near(read.root->Get("Hand").WorldPosition(), {2, 0, 0})) << "only the copy has moved";
}

TEST(Models, ADamagedFileIsRefusedOrHoldsNothingThatReachesOutside)
{
    EXPECT_THROW(Model::Load("3DAssets/Nothing"), std::runtime_error);
    const engine::Bytes whole = Arm().Write();
    for (std::size_t length = 0; length < whole.size(); length += 97)
        EXPECT_THROW(Model::Read(std::span(whole).first(length)), std::exception) << length;

    int refused = 0;
    for (std::size_t at = 0; at < whole.size(); at += 5)
    {
        engine::Bytes damaged = whole;
        damaged[at] = std::isdigit(damaged[at]) ? '9' : 0xFF;
        try
        {
            const Model model = Model::Read(damaged);
            model.root->ForEach([](const Object& object) {
                for (const std::uint32_t corner : object.mesh ? object.mesh->triangles : Mesh().triangles)
                    ASSERT_LT(corner, object.mesh->vertices.size());
            });
        }
        catch (const std::exception&)
        {
            ++refused;
        }
    }
    EXPECT_GT(refused, 100);
}
