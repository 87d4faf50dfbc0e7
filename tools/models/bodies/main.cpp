// Writes every garment, the two skeletons and their gestures: body_maker FOLDER

#include "engine/space/model.h"
#include "presentation/bodies/cloth_layout.h"
#include "tools/models/bodies/acting.h"
#include "tools/models/bodies/garments.h"

#include <algorithm>
#include <fmt/format.h>

using namespace bodies;
using std::filesystem::path;

namespace
{
// Builds the bare skeleton at ease. A bone finds its parent by index among the joints already
// made, so parents must precede children in `SkeletonOf`.
space::Model SkeletonModel(Gender gender)
{
    space::Model model;
    model.root->name = "Person";
    const std::vector<glm::quat> turns = AtEase();
    std::vector<space::Object*> joints;
    for (const figure::Bone& bone : SkeletonOf(gender))
        joints.push_back(&(bone.parent < 0 ? *model.root : *joints[bone.parent])
                              .Add(bone.name, {bone.offset, turns[joints.size()]}));
    return model;
}

/// It follows the four bones that move it most.
space::Vertex VertexOf(const Point& point)
{
    // A negative u marks a point with no drawing, which is sent to a plain spot of the cloth.
    space::Vertex vertex{point.at, point.normal, point.uv.x < 0 ? cloth::kPlain / cloth::kSize : point.uv,
                         space::Packed({point.shade, point.shade, point.shade, 1})};
    std::array<float, kBones> left = point.weights;
    glm::vec4 shares;
    for (int i = 0; i < 4; ++i)
    {
        const auto most = std::ranges::max_element(left);
        // With fewer than four bones at work, the spare places name joint 0 with a share of zero.
        vertex.joints[i] = *most > 0 ? most - left.begin() : 0;
        // Clearing the largest weight lets the next pass find the runner-up, so the shares come
        // out in falling order.
        shares[i] = std::exchange(*most, 0);
    }
    vertex.weights = glm::round(shares * 255.0f / (shares.x + shares.y + shares.z + shares.w));
    // Rounding can miss 255, so the largest share takes what the others leave. Shares of 0.5, 0.25
    // and 0.25 round to 128, 64 and 64, which make 256; the first becomes 127.
    vertex.weights[0] = 255 - vertex.weights[1] - vertex.weights[2] - vertex.weights[3];
    return vertex;
}

// Writes a garment as one skinned mesh per swatch, hung beside the skeleton it follows.
void Save(const Garment& garment, Gender gender, const path& file)
{
    std::vector<space::Mesh::Joint> joints;
    for (const figure::Bone& bone : SkeletonOf(gender))
    {
        const Place place = ModelledPlace(gender, static_cast<int>(joints.size()));
        // The inverse matrix takes a point from the modelled pose into the bone's own space.
        // Joints must keep the order of `SkeletonOf`, because vertices name bones by index.
        joints.push_back({bone.name, glm::inverse(space::Place{place.at, place.turn}.Matrix())});
    }

    space::Model model = SkeletonModel(gender);
    space::Object& pieces = model.root->Add("Pieces");
    for (const auto& [swatch, surface] : garment)
    {
        space::Mesh mesh{.vertices = {}, .triangles = {}, .joints = joints};
        std::ranges::transform(surface.points, std::back_inserter(mesh.vertices), VertexOf);
        for (const auto& triangle : surface.triangles)
            mesh.triangles.insert(mesh.triangles.end(), triangle.begin(), triangle.end());
        const space::Material material{swatch.name,
                                       space::Unpacked({swatch.colour >> 16, swatch.colour >> 8, swatch.colour, 255})};
        // A swatch whose cloth was cut away entirely adds no piece.
        if (!mesh.triangles.empty())
            pieces.Add(swatch.name, std::move(mesh), std::make_shared<space::Material>(material));
    }
    model.Save(file);
}

void SaveNumbers(Physique physique, const path& file)
{
    // The swatches point into these strings, so they must outlive `numbers` and stay unchanged
    // until it is saved.
    std::array<std::string, 30> names;
    Garment numbers;
    for (int i = 0; i < 30; ++i)
    {
        names[i] = fmt::format("Kit_Number_{}_{}", "LCR"[i / 10], i % 10);
        // Tens of `i` give the place and its letter, units the digit: 27 becomes Kit_Number_R_7,
        // with place 1 and digit 7.
        numbers[{names[i].c_str(), kPrinted.colour}] = Digit(physique, i / 10 - 1, i % 10);
    }
    Save(numbers, physique.gender, file);
}

void SaveWardrobe(Physique physique, const path& folder)
{
    for (int clothes = 0; clothes < kOutfits; ++clothes)
        Save(Outfit(physique, clothes), physique.gender, folder / fmt::format("Outfit{:02}.glb", clothes));
    for (const Pattern& pattern : PatternsFor(physique.gender))
    {
        // A fresh tailor for each pattern keeps earlier garments out of its file.
        Tailor tailor(physique);
        pattern.cut(tailor);
        Save(tailor.garment, physique.gender, folder / fmt::format("{}.glb", pattern.name));
    }
    // Only the man's patterns include kits, so only he needs numbers.
    if (!physique.IsWoman())
        SaveNumbers(physique, folder / "Numbers.glb");
}

// Puts all the acts as clips into one model that has a skeleton but no mesh.
void SaveActs(const std::vector<Act>& acts, Gender gender, const path& file)
{
    space::Model model = SkeletonModel(gender);
    for (const Act& act : acts)
        model.clips.push_back(Performed(act, gender));
    model.Save(file);
}
}

int main(int count, char** arguments)
{
    // The folder is the one argument; anything else prints the usage and returns 2 before a file
    // is written.
    if (count != 2)
    {
        fmt::print(stderr, "usage: body_maker FOLDER\n");
        return 2;
    }
    for (Gender gender : {Gender::Man, Gender::Woman})
    {
        const path folder = path(arguments[1]) / (gender == Gender::Man ? "Man" : "Woman");
        SaveWardrobe({gender, false}, folder / "Far");
        SaveWardrobe({gender, true}, folder / "Near");
        SaveActs(TalkingActs(), gender, folder / "Talking.glb");
        SaveActs(TouchlineActs(), gender, folder / "Touchline.glb");
        SkeletonModel(gender).Save(folder / "Skeleton.glb");
    }
}
