#include "engine/text/TextLayout.h"

#include "engine/text/Unicode.h"

namespace engine {

std::string EscapeMarkup(std::string_view text) { return std::string(text); }

void TextLayout::Update(const TextBlock& newBlock) {
    if (revision == Font::Revision() && newBlock == block) return;
    block    = newBlock;
    revision = Font::Revision();
    LayOut();
}

void TextLayout::LayOut() {
    fontSize = block.size;
    lines    = 1;
    size     = {static_cast<float>(ToCodePoints(block.text).size()) * block.size * 0.55f, block.lineHeight > 0 ? block.lineHeight : block.size * 1.2f};
}

Vec2 TextLayout::TopLeftIn(Rect box) const {
    const float part = block.align == Align::Left ? 0 : block.align == Align::Center ? 0.5f : 1;
    return {box.x + (box.width - size.x) * part, box.y + (box.height + size.y) / 2};
}

std::string TextLayout::LinkAt(Rect box, Vec2 point) const {
    const Vec2 inside = point - TopLeftIn(box);
    for (const Link& link : links)
        if (link.area.Contains(inside)) return link.target;
    return {};
}

float TextLayout::CaretAt(size_t) const { return size.x; }

}  // namespace engine
