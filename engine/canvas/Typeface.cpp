#include "engine/canvas/Typeface.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include FT_TRUETYPE_TABLES_H
#include <hb-ot.h>

#include <cmath>
#include <stdexcept>

namespace Engine {

struct Typeface::Files {
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    FT_Stroker stroker = nullptr;
    hb_font_t* shaper = nullptr;
    hb_buffer_t* buffer = hb_buffer_create();

    ~Files() {
        hb_buffer_destroy(buffer);
        hb_font_destroy(shaper);
        FT_Stroker_Done(stroker);
        FT_Done_Face(face);
        FT_Done_FreeType(library);
    }

    void Run(std::string_view text) const {
        hb_buffer_clear_contents(buffer);
        hb_buffer_add_utf8(buffer, text.data(), int(text.size()), 0, int(text.size()));
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(shaper, buffer, nullptr, 0);
    }
};

Typeface::Typeface(const std::string& path, float grow) : files(std::make_unique<Files>()), grow(grow) {
    if (FT_Init_FreeType(&files->library) || FT_New_Face(files->library, path.c_str(), 0, &files->face))
        throw std::runtime_error("'" + path + "' is no font that can be read.");
    FT_Stroker_New(files->library, &files->stroker);
    hb_blob_t* blob = hb_blob_create_from_file(path.c_str());
    hb_face_t* face = hb_face_create(blob, 0);
    files->shaper = hb_font_create(face);
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    const int em = files->face->units_per_EM;
    if (em > 0)
        hb_font_set_scale(files->shaper, em, em);
    const auto* table = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(files->face, FT_SFNT_OS2));
    if (table && table->version >= 2 && table->sCapHeight > 0 && em > 0)
        capHeight = float(table->sCapHeight) / float(em);
}

Typeface::~Typeface() = default;

bool Typeface::Has(char32_t character) const {
    return FT_Get_Char_Index(files->face, character) != 0;
}

void Typeface::Shape(std::string_view text, uint32_t firstCharacter, std::vector<Glyph>& glyphs) const {
    files->Run(text);
    unsigned count = 0;
    const hb_glyph_info_t* info = hb_buffer_get_glyph_infos(files->buffer, &count);
    const hb_glyph_position_t* place = hb_buffer_get_glyph_positions(files->buffer, nullptr);
    const float em = 1 / float(std::max<int>(files->face->units_per_EM, 1));
    for (unsigned i = 0; i < count; i++) {
        const float advance = float(place[i].x_advance) * em;
        glyphs.push_back({.index = info[i].codepoint,
                          .character = firstCharacter + info[i].cluster,
                          .x = float(place[i].x_offset) * em,
                          .y = -float(place[i].y_offset) * em,
                          .advance = advance > 0 ? advance + grow : 0}); // thicker letters stand further apart
    }
}

Stamp Typeface::Draw(uint32_t glyph, float size, float shift, float outline) const {
    FT_Face face = files->face;
    if (!FT_IS_SCALABLE(face) || FT_Set_Char_Size(face, 0, FT_F26Dot6(std::lround(size * 64)), 72, 72) ||
        FT_Load_Glyph(face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP))
        return {};
    FT_Glyph shape = nullptr;
    if (FT_Get_Glyph(face->glyph, &shape))
        return {};
    const float radius = grow * size + outline;
    if (radius > 0.01f && face->glyph->outline.n_points > 0) {
        FT_Stroker_Set(files->stroker, FT_Fixed(std::lround(radius * 64)), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&shape, files->stroker, 0, 1);
    }
    FT_Vector origin{FT_Pos(std::lround(shift * 64)), 0};
    Stamp stamp;
    if (FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, &origin, 1) == 0) {
        const auto* picture = reinterpret_cast<FT_BitmapGlyph>(shape);
        stamp = Stamp(int(picture->bitmap.width), int(picture->bitmap.rows));
        stamp.left = picture->left, stamp.top = -picture->top;
        for (int y = 0; y < stamp.height; y++)
            for (int x = 0; x < stamp.width; x++) {
                const uint8_t a = picture->bitmap.buffer[y * picture->bitmap.pitch + x];
                stamp.At(x, y) = {a, a, a, a};
            }
    }
    FT_Done_Glyph(shape);
    return stamp;
}

Stamp Typeface::DrawColored(std::string_view sequence) const {
    FT_Face face = files->face;
    if (!FT_HAS_COLOR(face) || face->num_fixed_sizes < 1)
        return {};
    files->Run(sequence);
    unsigned count = 0;
    const hb_glyph_info_t* info = hb_buffer_get_glyph_infos(files->buffer, &count);
    FT_Select_Size(face, 0);
    for (unsigned i = 0; i < count; i++) {
        if (!info[i].codepoint || FT_Load_Glyph(face, info[i].codepoint, FT_LOAD_COLOR | FT_LOAD_RENDER))
            continue;
        const FT_Bitmap& bitmap = face->glyph->bitmap;
        if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || !bitmap.width)
            continue;
        Stamp stamp(int(bitmap.width), int(bitmap.rows));
        for (int y = 0; y < stamp.height; y++)
            for (int x = 0; x < stamp.width; x++) {
                const uint8_t* p = bitmap.buffer + y * bitmap.pitch + 4 * x;
                stamp.At(x, y) = {p[2], p[1], p[0], p[3]};
            }
        return stamp;
    }
    return {};
}

} // namespace Engine
