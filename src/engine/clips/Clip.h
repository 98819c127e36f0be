// A short movement by keys: what changes when, and what is called on the way. Shared by all who play it.
#pragma once

#include "engine/objects/Fields.h"

namespace engine {

class Element;

/// Clamp stays on its last pose and goes on playing.
NAMED_ENUM(WrapMode, Once, Loop, Clamp)

/// From one key to the next: soft at both ends, straight, quick at first, quick at last, or at once when it is due.
NAMED_ENUM(Ease, Smooth, Linear, Out, In, Step)

///     <clip name="PopIn" length="0.3" wrap="Once">
///       <track on="card" set="scale" keys="0:0.82 0.2:1.04 0.3:1"/>
///       <track set="alpha" keys="0:0 0.18:1" ease="Linear"/>
///       <event at="0.3" call="OnShown"/>
///     </clip>
///
/// A track sets `pos`, `move` (from where it stands), `rot`, `scale`, `active` or a field of a component, on the player's
/// object or one below. A key is a time, a colon and a value: a number, several parted by commas, yes or no, a colour.
/// `<clip name="In" file="clips/PopIn"/>` takes a clip that has a file of its own.
struct Clip {
    struct Key {
        float                time = 0;
        std::array<float, 4> value{};
    };
    struct Track {
        std::string      on, set;
        Ease             ease   = Ease::Smooth;
        int              values = 1;  // how many of the four are given
        std::vector<Key> keys;

        std::array<float, 4> At(float time) const;
    };
    struct Call {
        float       at = 0;
        std::string operation;
        Argument    argument;
    };

    std::string        name;
    float              length = 0;  ///< to the last key or call unless set
    WrapMode           wrap   = WrapMode::Once;
    std::vector<Track> tracks;
    std::vector<Call>  calls;

    /// What is wrong with it, or an empty text.
    static std::string Read(Element element, Clip& clip);
    /// From a file below res/; none if there is none.
    static std::shared_ptr<Clip> Load(std::string_view path);
};

}  // namespace engine
