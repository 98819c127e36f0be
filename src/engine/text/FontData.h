// What only the text sources see: the libraries' handles of a font file.
#pragma once

#include "engine/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

namespace engine {

struct FontFile::Data {
    hb_blob_t* bytes  = nullptr;
    hb_font_t* shaper = nullptr;  ///< measures in the font's own units
    FT_Face    face   = nullptr;
    ~Data();
};

}  // namespace engine
