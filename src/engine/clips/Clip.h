// A short movement by keys: what changes when, and what is called on the way. Shared by all who play it.
#pragma once

#include "engine/objects/Fields.h"

namespace engine {

class Element;

NAMED_ENUM(WrapMode, Once, Loop, Clamp)  // Clamp stays on its last pose and goes on playing

/// Between two keys: soft start and end, straight, a quick start, a late one, none at all, or past the goal and back.
NAMED_ENUM(Ease, Smooth, Linear, Out, In, Step, Back)

///     <clip name="NoticeIn" length="0.3" wrap="Once">
///       <track on="back" set="scale" keys="0:0.8 0.2:1.05 0.3:1"/>
///       <track set="alpha" keys="0:0 0.15:1" ease="Linear"/>
///       <event at="0.3" call="OnShown"/>
///     </clip>
///
/// A track sets `pos`, `rot`, `scale`, `active` or a field of a component, on the object itself or one below it. A key is
/// a time, a colon and one value, or several parted by commas.
struct Clip {
    struct Key {
        float                time = 0;
        std::array<float, 4> value{};
    };
    struct Track {
        std::string      on, set;
        Ease             ease = Ease::Smooth;
        std::vector<Key> keys;
        int              values = 1;  // how many of the four are given
        std::array<float, 4> At(float time) const;
    };
    struct Call {
        float       at = 0;
        std::string operation;
        Argument    argument;
    };

    std::string        name;
    float              length = 0;  // to the last key or call unless set
    WrapMode           wrap   = WrapMode::Once;
    std::vector<Track> tracks;
    std::vector<Call>  calls;  // in order of time

    /// What is wrong with it, or an empty text.
    static std::string Read(Element element, Clip& clip);
};

}  // namespace engine
