/*
 * Plays clips on an object and those below it. Start marks a state as playing and puts the player
 * on the shared list Busy; once per frame Turn advances each player on it, which moves the times,
 * writes the poses and collects the calls that came due. The calls are sent only after all players
 * have moved. Poses go through a Place for each object and property, which remembers what stood
 * there before the clip, so that Restore can put it back. Hooks and handlers may change the lists
 * at nearly every step, hence the copies and repeated searches.
 */
#include "engine/clips/ClipPlayer.h"

#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/widgets/Screen.h"
#include "engine/widgets/Widget.h"

namespace engine {

COMPONENT(ClipPlayer, Component)

// ---- the list ------------------------------------------------------------------------------------------------------

void ClipPlayer::Add(std::string name, std::shared_ptr<const Clip> clip) {
    ClipState* known = Find(name);
    ClipState& state = known ? *known : states.emplace_back();
    // Adding under a known name keeps its place in the list but starts from a clean state: a clip
    // that was playing there no longer is.
    state            = {};
    state.name       = std::move(name);
    state.clip       = std::move(clip);
    if (state.clip) state.wrap = state.clip->wrap;
}
void ClipPlayer::Remove(std::string_view name) {
    // Before the state goes, as its clip is needed for the comparison. If another name uses the
    // same clip, its targets are simply found again at the next pose.
    if (const ClipState* state = Find(name)) std::erase_if(targets, [&](const auto& one) { return one->clip == state->clip; });
    std::erase_if(states, [&](const ClipState& one) { return one.name == name; });
}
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

// ---- playing -------------------------------------------------------------------------------------------------------

void ClipPlayer::Start(ClipState& state, bool back, float fade) {
    // Counts over all players and only grows. The order tells which clip started later: that one
    // is posed on top and is the one Last returns.
    static uint64_t last = 0;
    state.playing = state.fresh = true;
    state.back                  = back;
    state.time                  = back ? state.Length() : 0;
    // Remembered so that AdvanceOne adds no time in the frame of the start.
    state.frame                 = Time::Frame();
    state.order                 = ++last;
    state.weight                = fade > 0 ? 0.f : 1.f;
    state.fade                  = fade;
    // While switched off, the state just stays marked as playing; OnEnabled then starts it from
    // its beginning.
    if (!IsActiveAndEnabled()) return;
    if (std::none_of(Busy().begin(), Busy().end(), [&](const Ref<ClipPlayer>& one) { return one.Get() == this; }))
        Busy().push_back(this);
    Pose(state.clip, state.time, state.weight);  // at once, or a frame drawn before the next turn would show it as it was
}

void ClipPlayer::Play() { Play(defaultClip.empty() && !states.empty() ? std::string_view(states.front().name) : defaultClip); }
void ClipPlayer::Play(std::string_view name) {
    ClipState* state = Find(name);
    if (!state) return;
    // Only once the name is found: an unknown one leaves running clips and the queue alone.
    Stop();
    Start(*state, false);
}
void ClipPlayer::PlayBack(std::string_view name) {
    ClipState* state = Find(name);
    if (!state) return;
    Stop();
    Start(*state, true);
}
void ClipPlayer::Queue(std::string_view name) {
    if (!Find(name)) return;
    // Asks for the marks and not IsPlaying, so a clip also waits behind one that was asked for
    // while the player is off.
    if (std::any_of(states.begin(), states.end(), [](const ClipState& one) { return one.playing; }))
        waiting.emplace_back(name);
    else
        Play(name);
}
void ClipPlayer::CrossFade(std::string_view name, float seconds) {
    ClipState* state = Find(name);
    if (!state || state->playing) return;
    if (seconds <= 0 || !IsPlaying()) return Play(name);
    waiting.clear();
    // The fade is weight per second: 0.25 seconds give 4. The older clips play on underneath until
    // Advance sees the weight reach 1.
    Start(*state, false, 1 / seconds);
}
void ClipPlayer::Stop() {
    // Objects keep the pose they have; only the marks and the queue go. Turn takes the player off
    // the list later.
    waiting.clear();
    for (ClipState& one : states) one.playing = false;
}
void ClipPlayer::Stop(std::string_view name) {
    if (ClipState* state = Find(name)) state->playing = false;
}

const ClipState* ClipPlayer::Last() const {
    const ClipState* last = nullptr;
    for (const ClipState& one : states)
        if (one.playing && (!last || one.order > last->order)) last = &one;
    return last;
}
const ClipState* ClipPlayer::Running() const { return IsActiveAndEnabled() ? Last() : nullptr; }

bool ClipPlayer::IsPlaying() const { return Running() != nullptr; }
bool ClipPlayer::IsPlaying(std::string_view name) const {
    const ClipState* state = const_cast<ClipPlayer*>(this)->Find(name);
    return state && state->playing && IsActiveAndEnabled();
}

void ClipPlayer::OnEnabled() {
    const bool asked = std::any_of(states.begin(), states.end(), [](const ClipState& one) { return one.playing; });
    if (!asked && autoPlay) return Play();
    // By index, because the pose in Start may switch objects on, whose hooks can add clips.
    for (size_t i = 0; i < states.size(); ++i)
        if (states[i].playing) Start(states[i], states[i].back);
}
void ClipPlayer::OnDisabled() {
    // Taken before Stop clears the marks that Last goes by.
    const ClipState* cutOff = Last();
    Stop();
    // A clip that is cut off jumps to where it was heading, without sending the calls in between.
    // Forward at speed 1 that is its length; backward at 1, or forward at -1, it is 0.
    if (cutOff && cutOff->speed != 0) Pose(cutOff->clip, cutOff->back == (cutOff->speed > 0) ? 0 : cutOff->Length(), 1);
}

// ---- the turn of all players ---------------------------------------------------------------------------------------

std::vector<Ref<ClipPlayer>>& ClipPlayer::Busy() {
    // The first use also enters Turn at its stage, exactly once. The list is never deleted, so
    // players that go away late at exit still find it.
    static auto* busy = [] {
        AtStage(Stage::Clips, Turn);
        return new std::vector<Ref<ClipPlayer>>;
    }();
    return *busy;
}

void ClipPlayer::Turn() {
    static std::vector<Due> due;
    auto&                   busy = Busy();
    // By index, as a pose may start another player and lengthen the list; that one then gets its
    // turn in this same loop. Stopped and destroyed players are removed only afterwards, so that
    // no index shifts.
    for (size_t i = 0; i < busy.size(); ++i)
        if (ClipPlayer* player = busy[i]) player->Advance(due);
    std::erase_if(busy, [](const Ref<ClipPlayer>& player) { return !player || !player->IsPlaying(); });
    for (size_t i = 0; i < due.size(); ++i) {
        const Due one = due[i];  // a handler may do anything, also play and destroy
        if (!one.player) continue;
        // A call climbs from the player's object to its parents and ends at the first component
        // that has the operation. If none has it, nothing happens.
        for (const Object* object = one.player->Owner(); object; object = object->Parent()) {
            const auto& components = object->Components();
            const auto  listener   = std::find_if(components.begin(), components.end(), [&](const Component* component) {
                return component->Class().FindOperation(one.call->operation);
            });
            if (listener == components.end()) continue;
            (*listener)->Send(one.call->operation, one.call->argument);
            break;
        }
    }
    due.clear();
}

void ClipPlayer::Advance(std::vector<Due>& due) {
    static std::vector<uint64_t> orders;  // poses switch objects on and off, whose hooks may play and add clips
    orders.clear();
    for (const ClipState& one : states)
        if (one.playing) orders.push_back(one.order);
    // Oldest first, so that a clip that is fading in blends over what the older ones have just
    // written.
    std::sort(orders.begin(), orders.end());
    for (const uint64_t order : orders) {
        // Searched anew for each order, since the pose before may have stopped this clip or moved
        // the states.
        const auto state =
            std::find_if(states.begin(), states.end(), [&](const ClipState& one) { return one.playing && one.order == order; });
        if (state == states.end()) continue;
        AdvanceOne(*state, due);
        if (state->fade > 0 && state->weight >= 1) {  // the others have faded out
            state->fade = 0;
            for (ClipState& other : states)
                if (other.order < order) other.playing = false;
        }
        // Also for a clip that has just ended, or its last pose would never show.
        Pose(state->clip, state->time, state->weight);
    }
    // The queue moves on only when something played at the start of this turn and nothing does
    // now. Clips that loop or clamp do not end by themselves and hold it up.
    if (orders.empty() || waiting.empty() || IsPlaying()) return;
    const std::string next = std::move(waiting.front());
    waiting.erase(waiting.begin());
    // Start and not Play, which would throw away the rest of the queue.
    if (ClipState* state = Find(next)) Start(*state, false);
}

void ClipPlayer::AdvanceOne(ClipState& state, std::vector<Due>& due) {
    constexpr float Hair   = 1e-4f;  // frames do not add up to round figures
    const float     length = state.Length(), delta = state.frame == Time::Frame() ? 0 : Time::Delta();
    const float     way = delta * state.speed * (state.back ? -1.f : 1.f), from = state.time;
    float           to = from + way;
    state.weight       = std::min(state.weight + state.fade * delta, 1.f);

    // Forward, the low end is left out because the turn before has sent it; only a fresh clip
    // includes it, so that a call at 0 is not lost. From 0.28 to the end at 0.3, a call at 0.3 is
    // sent once.
    const auto pass = [&](float low, float high, bool withLow) {  // all calls in between
        if (state.clip)
            for (const Clip::Call& call : state.clip->calls)
                if ((withLow ? call.at >= low - Hair : call.at > low + Hair) && call.at <= high + Hair)
                    due.push_back({this, state.clip, &call});
    };
    const bool fresh = std::exchange(state.fresh, false);
    const bool ends  = way >= 0 ? to >= length - Hair : to <= Hair;
    if (!ends || state.wrap != WrapMode::Loop || length <= 0 || way == 0) {
        to = way == 0 || !ends ? std::clamp(to, 0.f, length) : way > 0 ? length : 0;
        // Backward it is the upper end that was sent before. Moving both bounds down by two hairs
        // takes in a call at the new time and leaves out one at the old time, unless the clip is
        // fresh.
        if (way >= 0)
            pass(from, to, fresh);
        else
            pass(to - Hair * 2, from - (fresh ? 0 : Hair * 2), false);
        state.time = to;
        // A clip played backward stands at its length in its first frame, which looks like the
        // end; with no way made it must go on. Only a clip without length ends at once.
        if (ends && state.wrap == WrapMode::Once && (way != 0 || length <= 0)) state.playing = false;
    } else if (way > 0) {
        pass(from, length, fresh);
        // The rest goes into the next round: with length 1, a step from 0.95 to 1.02 sends the
        // calls up to 1, lands on 0.02 and sends those from 0 to there.
        state.time = std::max(std::fmod(to, length), 0.f);
        if (state.time > length - Hair) state.time = 0;
        pass(0, state.time, true);
    } else {
        pass(-Hair * 2, from - Hair * 2, false);
        // fmod keeps the sign: with length 1, -0.02 becomes 0.98 by adding the length.
        state.time = std::fmod(to, length);
        if (state.time < 0) state.time += length;
        pass(state.time - Hair * 2, length, false);
    }
}

void ClipPlayer::Sample(std::string_view name, float time) {
    // Shows one moment at full weight. It neither starts the clip nor sends calls.
    if (const ClipState* state = Find(name)) Pose(state->clip, time, 1);
}

void ClipPlayer::Pose(std::shared_ptr<const Clip> clip, float time, float weight) {
    if (!clip) return;
    // Places are searched once per clip and track and then kept, not looked up by name in each
    // frame.
    const auto found = std::find_if(targets.begin(), targets.end(), [&](const auto& one) { return one->clip == clip; });
    const auto known = found != targets.end()
                           ? *found
                           : targets.emplace_back(std::make_shared<Targets>(Targets{clip, {clip->tracks.size(), nullptr}}));
    for (size_t i = 0; i < clip->tracks.size(); ++i) {
        const Clip::Track&      track = clip->tracks[i];
        std::shared_ptr<Place>& place = known->tracks[i];
        // Searched again only if the object was there and has been destroyed. A track that found
        // no object is not tried again, so its warning does not come every frame.
        if (!place || (place->object.WasSet() && !place->object)) place = Find(track);
        // The copied pointer keeps the place alive while writing, as a hook may drop it from the
        // lists.
        if (place->object) std::shared_ptr(place)->Write(track.At(time), track.values, weight);
    }
}

void ClipPlayer::Restore() {
    const auto changed = places;  // switching something on may play a clip
    // Backwards, so that what was touched first is put back last. A value that no longer equals
    // the one written was changed by someone else and stays.
    for (auto place = changed.rbegin(); place != changed.rend(); ++place)
        if (Place& one = **place; one.object && one.isWritten && one.Now() == one.written) {
            // Cleared before Put: a hook that plays a clip in there sets it again, and that must
            // last.
            one.isWritten = false;
            one.Put(one.found);
        }
}

// ---- writing -------------------------------------------------------------------------------------------------------

/// How many floats a field consists of; 0 if it is of another type.
static size_t FloatsIn(const Field& field) {
    // Whole numbers and flags count as 0 here; Now and Put treat them on their own, and their
    // copies of 0 floats do nothing.
    return field.type == TypeOfField<float>()   ? 1
           : field.type == TypeOfField<Vec2>()  ? 2
           : field.type == TypeOfField<Vec3>()  ? 3
           : field.type == TypeOfField<Color>() ? 4
                                                : 0;
}

std::shared_ptr<ClipPlayer::Place> ClipPlayer::Find(const Clip::Track& track) {
    const Ref<Object> object = track.on.empty() ? Owner() : Owner()->FindBelow(track.on);
    std::erase_if(places, [](const auto& one) { return !one->object; });
    // Clips that move the same property of the same object share one place, so that they agree on
    // what stood there before them.
    for (const auto& one : places)
        if (one->object == object && one->set == track.set) return one;

    const auto place = std::make_shared<Place>();
    place->set = track.set, place->object = object;
    if (object) {
        // What stands at a side gets there now: its first place must not be taken from a pose of the clip.
        if (track.set == "move" && object->Get<Widget>()) Screen::Arrange();
        // The first component with such a field wins, and a field goes before the object's own
        // property of that name.
        for (Component* component : object->Components())
            if (!place->field && (place->field = component->Class().FindField(track.set))) place->component = component;
    }
    const bool isPose =
        track.set == "pos" || track.set == "move" || track.set == "rot" || track.set == "scale" || track.set == "active";
    if (object && (place->field || isPose))
        places.push_back(place);
    else
        LogWarning(Owner()->Path(), ": a clip moves ", track.on, " ", track.set, ", which is not there");
    // Returned even if nothing fits, so that the track counts as searched.
    return place;
}

std::array<float, 4> ClipPlayer::Place::Now() const {
    std::array<float, 4> now{};
    if (field) {
        if (!component) return now;
        void* const value = field->In(component.Get());
        if (field->type == TypeOfField<int>()) now[0] = static_cast<float>(*static_cast<int*>(value));
        if (field->type == TypeOfField<bool>()) now[0] = *static_cast<bool*>(value);
        std::copy_n(static_cast<float*>(value), FloatsIn(*field), now.begin());
        return now;
    }
    if (set == "active") return {object->IsSelfActive() ? 1.f : 0.f};
    const Vec3 pose = set == "rot" ? object->LocalEuler() : set == "scale" ? object->LocalScale() : object->LocalPosition();
    return {pose.x, pose.y, pose.z};
}

void ClipPlayer::Place::Put(const std::array<float, 4>& value) {
    const Vec3 pose(value[0], value[1], value[2]);
    if (field) {
        if (!component) return;
        void* const place = field->In(component.Get());
        if (field->type == TypeOfField<int>()) *static_cast<int*>(place) = RoundEven(value[0]);
        // Values between two keys are cut at one half: with the keys 0:0 and 0.2:1 and the ease
        // Smooth, a flag turns on at 0.1.
        if (field->type == TypeOfField<bool>()) *static_cast<bool*>(place) = value[0] >= 0.5f;
        std::copy_n(value.begin(), FloatsIn(*field), static_cast<float*>(place));
    } else if (set == "active") {
        object->SetActive(value[0] >= 0.5f);
    } else if (set == "rot") {
        object->SetLocalEuler(pose);
    } else if (set == "scale") {
        object->SetLocalScale(pose);
    } else if (set == "pos" || set == "move") {
        object->SetLocalPosition(pose);
    }
}

void ClipPlayer::Place::Write(std::array<float, 4> value, int given, float weight) {
    const std::array<float, 4> now = Now();
    // What stood there is noted at the first write, and again whenever the value differs from the
    // last one written, as someone else has then set it.
    if (!std::exchange(isWritten, true) || now != written) found = now;
    // One number scales all three axes.
    if (set == "scale" && !field && given == 1) value = {value[0], value[0], value[0]}, given = 3;
    const bool isGradual = field ? FloatsIn(*field) > 0 : set != "active";
    // From 350 towards 10, the difference of -340 becomes 20, so the goal is 370 and half the
    // weight gives 360 instead of 180.
    if (set == "rot" && !field && weight < 1)  // by the shorter way round: 359 degrees are next to 0
        for (size_t i = 0; i < static_cast<size_t>(given); ++i) value[i] = now[i] + std::remainder(value[i] - now[i], 360.f);
    auto next = now;  // what the keys leave out stays
    // A move counts from the place found and not from the present one, or it would add up frame by
    // frame: found at 100, a key of 20 at half weight gives 110. Whole numbers and flags ignore
    // the weight.
    for (size_t i = 0; i < static_cast<size_t>(given); ++i)
        next[i] = set == "move" && !field ? found[i] + value[i] * weight : isGradual ? Lerp(now[i], value[i], weight) : value[i];
    Put(next);
    // Read back instead of taking next: a whole number was rounded, and the difference would pass
    // for a change by someone else.
    written = Now();
}

}  // namespace engine
