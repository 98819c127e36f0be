// Tags that give lane objects their meaning.
#pragma once

namespace bowling::CommonDefine {

// These are character pointers, so == between two of them compares addresses, not letters; compare
// through a string type. Match whole tags: "pin" also begins "pinarea" and "pinaudioarea".
constexpr const char* tag_bottom         = "bottom";
constexpr const char* tag_ball           = "ball";
constexpr const char* tag_hurdle         = "hurdle";
constexpr const char* tag_pin            = "pin";
constexpr const char* tag_pinarea        = "pinarea";
constexpr const char* tag_pinaudioarea   = "pinaudioarea";
constexpr const char* tag_gutter         = "gutter";
constexpr const char* tag_addforcezone   = "addforcezone";
constexpr const char* tag_NewHurdle      = "NewHurdle";
constexpr const char* tag_NewHurdleReady = "NewHurdleReady";
constexpr const char* tag_jump           = "jump";

}  // namespace bowling::CommonDefine
