#include "engine/clips/ClipPlayer.h"

namespace engine {

COMPONENT(ClipPlayer, Component)

void ClipPlayer::Add(std::string name, std::shared_ptr<const Clip> clip) {
    ClipState& added = states.emplace_back();
    added.name       = std::move(name);
    added.clip       = std::move(clip);
    if (added.clip) added.wrap = added.clip->wrap;
}
void ClipPlayer::Remove(std::string_view name) { std::erase_if(states, [&](const ClipState& one) { return one.name == name; }); }
ClipState* ClipPlayer::At(int index) { return index >= 0 && index < Count() ? &states[static_cast<size_t>(index)] : nullptr; }
ClipState* ClipPlayer::Find(std::string_view name) {
    for (ClipState& one : states)
        if (one.name == name) return &one;
    return nullptr;
}
float ClipPlayer::Length(std::string_view name) const {
    const ClipState* found = const_cast<ClipPlayer*>(this)->Find(name);
    return found ? found->Length() : 0;
}

void ClipPlayer::Play() {}
void ClipPlayer::Play(std::string_view) {}
void ClipPlayer::PlayBack(std::string_view) {}
void ClipPlayer::Queue(std::string_view) {}
void ClipPlayer::CrossFade(std::string_view, float) {}
void ClipPlayer::Stop() {}
void ClipPlayer::Stop(std::string_view) {}
bool ClipPlayer::IsPlaying() const { return false; }
bool ClipPlayer::IsPlaying(std::string_view) const { return false; }
const ClipState* ClipPlayer::Running() const { return nullptr; }
void ClipPlayer::Sample(std::string_view, float) {}
void ClipPlayer::OnEnabled() {}
void ClipPlayer::OnDisabled() {}

}  // namespace engine
