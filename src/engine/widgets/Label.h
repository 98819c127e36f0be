// Text on the screen.
#pragma once

#include "engine/widgets/TextBlock.h"
#include "engine/widgets/Widget.h"

namespace engine {

/// One text. Its size follows the text at once; an empty label keeps the size that its template gave it.
class Label : public Widget {
public:
    /// Names, chat and server texts are shown as they are: switch `markup` off for them.
    void               SetText(std::string text) { block.words = {std::move(text), false}; }
    void               SetKey(std::string key) { block.words = {std::move(key), true}; }
    const std::string& Text() const { return block.Text(); }

    Vec2 Size() const override;
    /// What [url=...] says at this point of the world; empty if there is no link.
    std::string LinkAt(Vec3 worldPoint) const;

    /// Font, size, sizing, alignment, markup, outline: `label->block.markup = false`.
    TextBlock block;

protected:
    void Draw(Canvas& canvas, float opacity) override;

private:
    friend struct FieldAccess;
    template <class List>
    void DescribeFields(List& list) { block.Describe(list, this); }
};

}  // namespace engine
