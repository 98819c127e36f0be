/*
 * Emits particles and works out where each is from its age alone: a grain keeps the values of its
 * birth, and Look computes the rest, so frames may be of any length. Follow brings the clock, the
 * new grains and the dead ones up to date, and runs before anything that depends on them. Below a
 * Panel the particles are painted by Draw; elsewhere a ParticleCloud on the same object passes
 * them to Show.
 */
#include "engine/draw/Particles.h"

#include "engine/canvas/Canvas.h"
#include "engine/draw/Drawn.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Studio.h"
#include "engine/loop/Time.h"
#include "engine/widgets/Panel.h"

#include <random>

namespace engine {

/// Hangs the particles of its object in the scene.
class ParticleCloud final : public Drawn {
    void Show(Sight& sight) override {
        if (auto* particles = Owner()->Get<Particles>(); particles && particles->IsActiveAndEnabled()) particles->Show(sight);
    }
};

COMPONENT(Particles, Widget)
COMPONENT(ParticleCloud, Component)

/// A chance of their own: what is drawn must not change how the game goes on.
static float Between(float from, float to) {
    static std::minstd_rand chance;
    // The generator gives 1 to its maximum; with 1 taken off both, the share runs from 0 to 1,
    // ends included.
    return from + (to - from) * static_cast<float>(chance() - 1) / static_cast<float>(std::minstd_rand::max() - 1);
}
static float Between(Vec2 range) { return Between(range.x, range.y); }

bool Particles::HangsInScene() const { return !Owner()->GetAbove<Panel>(); }

void Particles::OnEnabled() {
    Widget::OnEnabled();
    // Settled before Play, because Emit chooses directions by it.
    isInScene = HangsInScene();
    if (isInScene) Owner()->Need<ParticleCloud>();
    if (autoPlay) Play();
}

void Particles::OnDisabled() {
    Widget::OnDisabled();
    Stop();
    Clear();
}

void Particles::Play() {
    // Finishes the run so far up to now, so that the new one starts at the present clock. Grains
    // still in flight stay.
    Follow();
    isEmitting = true;
    began = emitted = clock;
    for (int i = 0; i < burst; ++i) Emit(clock);
}

void Particles::Stop() {
    // What was due before this moment is still emitted; the grains then live to their end.
    Follow();
    isEmitting = false;
}

void Particles::Clear() { grains.clear(); }

bool Particles::IsPlaying() {
    Follow();
    return isEmitting || !grains.empty();
}

/// Catches up with the game's time.
void Particles::Follow() {
    const double now = Time::Now();
    // The particles have a clock of their own; if the game's time goes back, it stands still.
    clock += std::max(now - std::exchange(seen, now), 0.) * playSpeed;
    // One pass for each period of `duration` that has begun since the last call, so a long pause
    // is made up for at once.
    while (isEmitting) {
        const double end = began + duration, until = std::min(clock, end) + 1e-6;  // steps of a tenth miss a second by a hair
        // Grains that would be dead by now are skipped by moving `emitted` up to the longest life
        // before the clock. At rate 10, from 2.0 until 2.35, grains are born at 2.1, 2.2 and 2.3.
        if (rate > 0)
            for (emitted = std::max(emitted, clock - life.y); emitted + 1 / rate <= until;) Emit(emitted += 1 / rate);
        if (clock < end) break;
        // A duration of 0 must not loop, or this would never end.
        isEmitting = loop && duration > 0;
        if (!isEmitting) break;
        // The next period starts where the last one ended, not at the clock, so loops do not
        // drift.
        began = end;
        if (clock - end < life.y)
            for (int i = 0; i < burst; ++i) Emit(end);
    }
    std::erase_if(grains, [this](const Grain& one) { return clock - one.born >= one.life; });
}

void Particles::Emit(double time) {
    // Even over the cap of the sphere within the cone; in a panel only left and right.
    const float around = isInScene ? Between(0, 2 * Pi) : Between(0, 1) < 0.5f ? 0 : Pi;
    // Equal slices of the height of a sphere have equal area, so an even cosine spreads the
    // directions evenly: a cone of 60 degrees takes 0.5 to 1.
    const float up     = isInScene ? Between(std::cos(cone * DegToRad), 1) : std::cos(Between(0, cone) * DegToRad);
    const float beside = std::sqrt(std::max(1 - up * up, 0.f));
    const Vec3  way{beside * std::cos(around), up, beside * std::sin(around)};
    const Vec3  place{Between(-0.5f, 0.5f) * box.x, Between(-0.5f, 0.5f) * box.y, Between(-0.5f, 0.5f) * box.z};
    // The 0.01 keeps the upper end from becoming an index past the list: three colours give 0 to
    // 2.99, cut down to 0, 1 or 2.
    const Color tint =
        colors.empty() ? Color() : colors[static_cast<size_t>(Between(0, static_cast<float>(colors.size()) - 0.01f))];
    grains.push_back({place, way * Between(speed), time, Between(life), Between(grain),
                      spin == Vec2() && tumble == 0 ? 0 : Between(0, 360), Between(spin), tint});
}

Particles::Seen Particles::Look(const Grain& one) const {
    const auto  age  = static_cast<float>(clock - one.born);
    const float part = Clamp01(age / one.life);
    // Drag slows everything down to the speed at which it carries the weight.
    const float way  = drag > 0 ? (1 - std::exp(-drag * age)) / drag : age;
    // The way that weight adds for each unit of gravity. At age 1 it is 0.5 without drag; with
    // drag 2 `way` is 0.432 and this is 0.284.
    const float fall = drag > 0 ? (age - way) / drag : age * age / 2;
    Seen        look{one.from + one.velocity * way + Vec3(0, gravity * fall), one.size * Lerp(1, growth, part), 0,
              one.angle + one.spin * age, one.color * color};
    look.height = look.width * aspect;
    // Tumbling is shown by squeezing the height; a tenth remains when the grain is seen edge on.
    if (tumble != 0) look.height *= std::fabs(std::cos((one.angle + tumble * age) * DegToRad)) * 0.9f + 0.1f;
    // `fade` is the share of the life at its end in which the grain vanishes: with 0.25, at 0.9 of
    // the life, 0.1 / 0.25 = 0.4 is left.
    if (fade > 0) look.color.a *= Clamp01((1 - part) / fade);
    return look;
}

void Particles::Draw(Canvas& canvas) {
    if (isInScene) return;
    Follow();
    const SpriteArt* art = sprite.Find();
    for (const Grain& one : grains) {
        const Seen look = Look(one);
        const Rect area{-look.width / 2, -look.height / 2, look.width, look.height};
        canvas.Push(Placing::At(look.place.XY(), look.degrees));
        if (art)
            canvas.Draw(*art, area, {.color = look.color});
        else if (texture)
            canvas.Draw(texture, area, {.color = look.color});
        else
            canvas.Fill(area, look.color);
        canvas.Pop();
    }
}

void Particles::Show(Sight& sight) {
    Follow();
    const Mat4  pose  = Owner()->WorldMatrix();
    // Taken from the x axis alone, so the object is treated as scaled evenly.
    const float scale = pose.Direction({1, 0, 0}).Length();
    for (const Grain& one : grains) {
        const Seen  look  = Look(one);
        // Halved, because x and y below reach from the middle of the grain to its sides.
        const float angle = look.degrees * DegToRad, c = std::cos(angle) * scale / 2, s = std::sin(angle) * scale / 2;
        // Built from the camera's own axes, so each grain faces the viewer and spins within the
        // picture.
        const Vec3  x = (sight.Right() * c + sight.Up() * s) * look.width, y = (sight.Up() * c - sight.Right() * s) * look.height;
        const Vec3  at   = pose.Point(look.place);
        const auto  tint = PackColor(look.color, glow);
        sight.Add({Vertex{at - x - y, {}, {0, 1}, tint},
                   {at + x - y, {}, {1, 1}, tint},
                   {at + x + y, {}, {1, 0}, tint},
                   {at - x + y, {}, {0, 0}, tint}},
                  texture ? *texture
                  : glow  ? Studio::SoftDisc()
                          : Studio::White(),
                  ClearQueue);
    }
}

}  // namespace engine
