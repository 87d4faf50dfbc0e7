/*
 * Opens typefaces when they are first needed and draws their glyphs as coverage, one byte per
 * pixel. A typeface is a number that indexes kFaceFiles; Get opens it once and hands out the same
 * FreeType face and HarfBuzz font from then on. FallbackOrder lists the typefaces to try for a
 * text, and HasCharacter tells whether one of them has a letter. Draw sets size and glyph on the
 * shared FreeType face, so each call overwrites what the last one left there.
 */
#include "engine/text/fonts.h"

#include "engine/core/numbers.h"
#include "engine/storage/files.h"
#include "engine/text/terms.h"

#include <fmt/core.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb-ot.h>
#include <optional>
#include <stdexcept>

namespace engine
{
namespace
{
struct FaceFile
{
    const char* file;
    unsigned faceInFile;
    const char* folder;
    const char* package;
};

// These are positions in kFaceFiles, so both must keep the same order.
enum : std::uint16_t { Latin, LatinBold, Chinese, ChineseBold, Korean, KoreanBold };
constexpr FaceFile kFaceFiles[Fonts::kFaceCount] = {
    {"Inter-Regular.otf", 0, INTER_FOLDER, "fonts-inter"},
    {"Inter-SemiBold.otf", 0, INTER_FOLDER, "fonts-inter"},
    {"NotoSansCJK-Regular.ttc", 2, NOTO_CJK_FOLDER, "fonts-noto-cjk"},
    {"NotoSansCJK-Bold.ttc", 2, NOTO_CJK_FOLDER, "fonts-noto-cjk"},
    {"NotoSansCJK-Regular.ttc", 1, NOTO_CJK_FOLDER, "fonts-noto-cjk"},
    {"NotoSansCJK-Bold.ttc", 1, NOTO_CJK_FOLDER, "fonts-noto-cjk"},
};

/// A file in the game's own data wins over the one that the system has.
Files::Path FindFile(const FaceFile& face)
{
    const Files::Path own = Files::ShippedFolder() / "fonts" / face.file;
    const Files::Path installed = Files::Path(face.folder) / face.file;
    for (const Files::Path& file : {own, installed})
        if (Files::Exists(file))
            return file;
    throw std::runtime_error(fmt::format("The font {} is missing: install the package {}, or put the file into {}",
                                         face.file, face.package, own.parent_path().string()));
}

FT_Library Library()
{
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made))
            throw std::runtime_error("The font library does not start");
        return made;
    }();
    return library;
}

/// Open for as long as the game runs: the outlines read from the file's bytes in place.
Fonts::Face Open(const FaceFile& source)
{
    const std::string file = FindFile(source).string();
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    // A font put into the game's folder may hold a single face. Korean asks for face 1, which such
    // a file lacks, so it gets face 0.
    const unsigned inFile = source.faceInFile < hb_face_count(blob) ? source.faceInFile : 0;

    unsigned length = 0;
    const auto* bytes = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(blob, &length));
    FT_Face outlines = nullptr;
    // FreeType returns 0 for success. A file that couldn't be read gives an empty blob and ends
    // here too.
    if (FT_New_Memory_Face(Library(), bytes, length, inFile, &outlines) || !FT_IS_SCALABLE(outlines))
        throw std::runtime_error(
            fmt::format("{} is damaged or no font: install the package {} anew", file, source.package));

    // Both libraries get the same bytes and the same face number, so a glyph number from one means
    // the same glyph in the other.
    hb_face_t* face = hb_face_create(blob, inFile);
    return {outlines, hb_font_create(face), static_cast<float>(hb_face_get_upem(face))};
}
}

const Fonts::Face& Fonts::Get(std::uint16_t face)
{
    static std::optional<Face> faces[kFaceCount];
    if (face >= kFaceCount)
        throw std::out_of_range(fmt::format("There is no typeface {}", face));
    // If Open throws, the slot stays empty and the next call tries again, for instance after the
    // font was installed.
    if (!faces[face])
        faces[face] = Open(kFaceFiles[face]);
    return *faces[face];
}

bool Fonts::HasCharacter(std::uint16_t face, char32_t character)
{
    // Glyph 0 is the one that stands for a missing character.
    return FT_Get_Char_Index(Get(face).outlines, character) != 0;
}

std::span<const std::uint16_t> Fonts::FallbackOrder(bool bold)
{
    static constexpr std::uint16_t kOrders[2][2][3] = {
        {{Latin, Chinese, Korean}, {LatinBold, ChineseBold, KoreanBold}},
        {{Latin, Korean, Chinese}, {LatinBold, KoreanBold, ChineseBold}},
    };
    // The first index is 1 for Korean, the second 1 for bold. Chinese and Korean fonts share many
    // characters but draw them differently, so the player's language decides which comes first.
    return kOrders[Terms::Language() == "ko"][bold];
}

Fonts::Coverage Fonts::Draw(std::uint16_t face, std::uint32_t glyph, float size, float shift)
{
    const FT_Face outlines = Get(face).outlines;
    // FreeType counts in 64ths of a point, and at 72 dots per inch a point is a pixel: size 13.5
    // becomes 864.
    FT_Set_Char_Size(outlines, 0, Truncate(Rounded(size * 64)), 72, 72);
    // Without embedded bitmaps the slot holds an outline, which the shift below needs. Light
    // hinting adjusts heights only and leaves the horizontal position alone.
    if (FT_Load_Glyph(outlines, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP))
        return {};
    FT_GlyphSlot slot = outlines->glyph;
    // Moves the outline by part of a pixel before it is drawn: a shift of 0.25 is 16 of 64.
    FT_Outline_Translate(&slot->outline, Truncate(shift * 64), 0);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL))
        return {};

    const FT_Bitmap& bitmap = slot->bitmap;
    Coverage coverage{
        static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), slot->bitmap_left, slot->bitmap_top, {}};
    for (int row = 0; row < coverage.height; ++row)
    {
        // Rows in the bitmap lie `pitch` bytes apart, which can be more than the width; the copy
        // has no gaps. A blank glyph such as a space has no rows and leaves the pixels empty.
        const std::uint8_t* from = bitmap.buffer + row * bitmap.pitch;
        coverage.pixels.insert(coverage.pixels.end(), from, from + coverage.width);
    }
    return coverage;
}
}
