// Text on the screen.
#pragma once

#include "engine/widgets/Caption.h"
#include "engine/widgets/Widget.h"

namespace engine {

/// One text. Without a width it is as large as the text, at once when that changes; with one the text is fitted into it.
/// `sizing="Free"` takes the text's size in any case, and the template's only while the label is empty.
class Label : public Widget {
public:
    void               SetText(std::string text) { caption.words = {std::move(text), false}; }
    void               SetKey(std::string key) { caption.words = {std::move(key), true}; }
    const std::string& Text() const { return caption.Text(); }

    Vec2 Size() const override;
    /// What [url=...] says at this point of the world; empty if there is no link.
    std::string LinkAt(Vec3 worldPoint) const;

    /// Font, size, alignment, outline: `label->caption.outline = 4`.
    Caption caption;
    Padding pad;           ///< between the text and its box: badges, tooltips
    float   maxWidth = 0;  ///< without a width: as wide as the text, but no wider than this; 0: no limit

protected:
    void Draw(Canvas& canvas) override;

private:
    /// The room for the text, 0 for as much as it needs.
    float Room() const {
        const float width = size.x > 0 ? size.x : maxWidth;
        return width > 0 ? std::max(width - pad.left - pad.right, 1.f) : 0;
    }

    friend struct FieldAccess;
    template <class List>
    void DescribeFields(List& list) {
        list.Add(this, "pad, maxWidth", pad, maxWidth);
        caption.Describe(list, this);
    }
};

}  // namespace engine
