/*
 * Joins several meshes into one that shares a single list of joints. For each part, JointsIn finds
 * or adds its joints in the whole and returns a table from the part's numbering to the new one.
 * MergeMeshes then appends the triangles and vertices, renumbered to match.
 */
#include "presentation/bodies/mesh_tools.h"

#include <algorithm>

namespace HVQVIS
{
namespace
{
std::string_view MainJoint(std::string_view joint)
{
    const auto has = [&](std::string_view word) { return joint.find(word) != joint.npos; };
    if (has("Eye") || has("Jaw"))
        return "MR_Head";
    if (has("Finger") || has("Index") || has("Thumb"))
        return has("Left") ? "MR_LeftHand" : "MR_RightHand";
    return joint;
}

/// Where each of the part's joints is among those of the whole, which gains the ones that it lacks.
std::vector<std::uint8_t> JointsIn(space::Mesh& whole, const space::Mesh& part, bool withFingers)
{
    std::vector<std::uint8_t> places;
    for (const space::Mesh::Joint& own : part.joints)
    {
        const auto main = std::ranges::find(part.joints, MainJoint(own.name), &space::Mesh::Joint::name);
        // If the part has no such hand or head joint itself, the finger, eye or jaw keeps its own.
        const space::Mesh::Joint& joint = withFingers || main == part.joints.end() ? own : *main;
        places.push_back(std::ranges::find(whole.joints, joint.name, &space::Mesh::Joint::name) - whole.joints.begin());
        // An index equal to the size means that the joint wasn't found, and it is also exactly
        // where push_back will put it.
        if (places.back() == whole.joints.size())
            whole.joints.push_back(joint);
    }
    return places;
}
}

space::Mesh MeshTools::MergeMeshes(std::span<const SimpleCombine> toAdd, bool withFingers)
{
    space::Mesh whole;
    for (const SimpleCombine& part : toAdd)
    {
        const std::vector<std::uint8_t> joints = JointsIn(whole, *part.mesh, withFingers);
        const glm::uvec4 tint = space::Packed(part.colour);
        // The offset is the number of vertices before this part, so its triangles must go in
        // before its vertices. After 100 vertices, corner 3 becomes 103.
        for (std::uint32_t corner : part.mesh->triangles)
            whole.triangles.push_back(static_cast<std::uint32_t>(whole.vertices.size()) + corner);
        for (space::Vertex vertex : part.mesh->vertices)
        {
            // Widened first, since the product of two bytes doesn't fit in one: 200 tinted by 128
            // gives 100.
            vertex.color = glm::uvec4(vertex.color) * tint / 255u;
            vertex.uv = part.uv.value_or(vertex.uv);
            for (int i = 0; i < 4; ++i)
                vertex.joints[i] = joints.at(vertex.joints[i]);
            whole.vertices.push_back(vertex);
        }
    }
    return whole;
}
}
