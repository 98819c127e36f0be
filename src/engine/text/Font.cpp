/*
 * Reads font files and keeps the fonts of the theme together with fallbacks shared by all. A
 * <font> element of the theme leads to ReadFont, which gets the file through Resources and enters
 * it in one of the two lists; FileFor then chooses a file for each single character. Changes to a
 * font or to the fallbacks raise one common revision number, by which others can tell that text
 * laid out earlier is out of date. The named fonts exist only once a theme has been loaded.
 */
#include "engine/text/Font.h"

#include "engine/log/Log.h"
#include "engine/templates/Resources.h"
#include "engine/templates/Template.h"
#include "engine/text/FontData.h"
#include "engine/text/Unicode.h"

#include <hb-ot.h>

namespace engine {

// ---- files ---------------------------------------------------------------------------------------------------------

static FT_Library FreeType() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

FontFile::Data::~Data() {
    // The face reads straight from the memory of the blob, so the blob is released last.
    FT_Done_Face(face);
    hb_font_destroy(shaper);
    hb_blob_destroy(bytes);
}

FontFile::FontFile(std::unique_ptr<Data> newData) : data(std::move(newData)) {
    // Font units become parts of the font size: with 1000 units, an ascender of 900 and a
    // descender of -200 give 0.9 and 0.2. The descent is turned positive.
    const auto unit = static_cast<float>(data->face->units_per_EM);
    ascent          = static_cast<float>(data->face->ascender) / unit;
    descent         = -static_cast<float>(data->face->descender) / unit;
}
FontFile::~FontFile() = default;

bool FontFile::Has(char32_t character) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(data->shaper, character, &glyph);
}

static std::shared_ptr<void> LoadFontFile(const std::string& path) {
    const auto file = Resources::FindFile(path, {".ttf", ".otf", ".ttc"});
    if (!file) return nullptr;
    auto data          = std::make_unique<FontFile::Data>();
    data->bytes        = hb_blob_create_from_file(file->c_str());
    unsigned    length = 0;
    const char* bytes  = hb_blob_get_data(data->bytes, &length);
    // The units are looked at only when there is a face. A face with 0 units is refused, since the
    // constructor of FontFile divides by them.
    if (FT_New_Memory_Face(FreeType(), reinterpret_cast<const FT_Byte*>(bytes), static_cast<FT_Long>(length), 0, &data->face) !=
            0 ||
        data->face->units_per_EM == 0) {
        LogError("the font ", path, " cannot be read");
        return nullptr;
    }
    hb_face_t* shape = hb_face_create(data->bytes, 0);
    data->shaper     = hb_font_create(shape);
    // The shaper holds a reference of its own to this face, so only ours is given up here.
    hb_face_destroy(shape);
    return std::make_shared<FontFile>(std::move(data));
}

// ---- fonts of the theme --------------------------------------------------------------------------------------------

static std::vector<std::shared_ptr<Font>>     fonts;
static std::vector<std::shared_ptr<FontFile>> fallbacks;
static int                                    revision = 0;

std::shared_ptr<Font> Font::Find(std::string_view name) {
    for (const auto& font : fonts)
        if (font->name == name) return font;
    return nullptr;
}
const std::vector<std::shared_ptr<Font>>& Font::All() { return fonts; }
int                                       Font::Revision() { return revision; }

void Font::SetFile(std::shared_ptr<FontFile> newFile) {
    file = std::move(newFile);
    ++revision;
}
void Font::SetSpacing(Vec2 pixels) {
    spacing = pixels;
    ++revision;
}
void Font::SetOffset(Vec2 pixels) {
    offset = pixels;
    ++revision;
}

void Font::SetTabular(bool on) {
    tabular = on;
    ++revision;
}

// The font's own file comes first, then the fallbacks in the order of the theme. The pointer stays
// owned by the font or the list.
const FontFile* FileFor(const Font& font, char32_t character) {
    if (font.File() && font.File()->Has(character)) return font.File().get();
    for (const auto& file : fallbacks)
        if (file->Has(character)) return file.get();
    return nullptr;
}

bool CanDraw(std::string_view text) {
    const auto& fonts = Font::All();
    // One drawable character above the space is enough, and only the first font and the fallbacks
    // are asked. While there are no fonts any such character counts; text of spaces alone gives
    // false.
    return std::ranges::any_of(ToCodePoints(text),
                               [&](char32_t c) { return c > ' ' && (fonts.empty() || FileFor(*fonts.front(), c)); });
}

static std::shared_ptr<FontFile> FileOf(Element element) {
    const std::string_view path = element.Get("file");
    auto                   file = Resources::Load<FontFile>(path);
    if (!file) LogError("the theme's font file ", path, " is missing");
    return file;
}

/// <font name="title" file="fonts/rubik-900i" spacing="-3 0" offset="0 1" tabular="no"/>; without a name it is a fallback for
/// all.
static void ReadFont(Element element) {
    const std::string name(element.Get("name"));
    auto              file = FileOf(element);
    ++revision;
    if (name.empty()) {
        if (file && std::find(fallbacks.begin(), fallbacks.end(), file) == fallbacks.end()) fallbacks.push_back(std::move(file));
        return;
    }
    auto font = Font::Find(name);
    // A font that exists already is changed in place, so whoever holds it gets the new file and
    // settings.
    if (!font) font = fonts.emplace_back(std::make_shared<Font>(name));
    Vec2 spacing, offset;
    bool tabular = false;
    if (!element.Read("spacing", spacing) || !element.Read("offset", offset) || !element.Read("tabular", tabular))
        LogError("the theme's font ", name, " has a strange spacing, offset or tabular");
    font->SetFile(std::move(file));
    font->SetSpacing(spacing);
    font->SetOffset(offset);
    font->SetTabular(tabular);
}

[[maybe_unused]] static const bool registered = [] {
    Resources::SetLoader<FontFile>(LoadFontFile);
    // The path of a Font is its name in the theme, and no file is read for it: before the theme is
    // loaded there is none to find.
    Resources::SetLoader<Font>([](const std::string& name) -> std::shared_ptr<void> { return Font::Find(name); });
    OnThemeElement("font", ReadFont);
    return true;
}();

}  // namespace engine
