// The fonts of the theme by name, and the files behind them. Measures need no window.
#pragma once

#include "engine/math/Maths.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A font file below res/: Resources::Load<FontFile>("fonts/nunito-700"). The outlines serve all sizes.
class FontFile {
public:
    struct Data;  // the libraries' own handles

    explicit FontFile(std::unique_ptr<Data> data);
    ~FontFile();

    bool Has(char32_t character) const;
    /// As parts of the font size, both positive.
    float Ascent() const { return ascent; }
    float Descent() const { return descent; }

    const Data& Handles() const { return *data; }

private:
    std::unique_ptr<Data> data;
    float                 ascent = 0, descent = 0;
};

/// What labels name: `font="title"`. The file behind it, its spacing and offset may change with the player's language;
/// labels follow by themselves. Characters that the file lacks come from the fallback files of the theme.
class Font {
public:
    /// From the theme; none if it has no font of that name. Fields of type std::shared_ptr<Font> are set this way too.
    static std::shared_ptr<Font> Find(std::string_view name);
    /// All fonts of the theme, in its order.
    static const std::vector<std::shared_ptr<Font>>& All();

    explicit Font(std::string name) : name(std::move(name)) {}

    const std::string&               Name() const { return name; }
    const std::shared_ptr<FontFile>& File() const { return file; }
    Vec2                             Spacing() const { return spacing; }
    Vec2                             Offset() const { return offset; }
    /// All digits equally wide, so that figures do not tremble while they count.
    bool IsTabular() const { return tabular; }

    void SetFile(std::shared_ptr<FontFile> newFile);
    /// Extra pixels between letters and between lines.
    void SetSpacing(Vec2 pixels);
    /// Moves the letters, in pixels, y up.
    void SetOffset(Vec2 pixels);
    void SetTabular(bool on);

    /// Grows with every change of any font, so that layouts know when they are out of date.
    static int Revision();

private:
    std::string               name;
    std::shared_ptr<FontFile> file;
    Vec2                      spacing, offset;
    bool                      tabular = false;
};

/// The first file that has the character: the font's own, then the theme's fallbacks. None if there is none.
const FontFile* FileFor(const Font& font, char32_t character);
/// Whether anything of the text would be seen: names come in more scripts than the theme has letters for.
bool CanDraw(std::string_view text);

}  // namespace engine
