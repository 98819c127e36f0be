/*
 * Measures by simulation how well throws strike, and reports it as text, a drawing and JSON.
 * BenchStrikes lays out the cells, and MapStrikes shares their throws among forked processes,
 * which send the results back through one pipe. For each throw Aim adds the bowler's errors and
 * ThrowAtRack builds a new alley, runs the physics and notes the pins. The random numbers are
 * seeded by the throw's index, so the figures do not depend on how many processes there are.
 */
#include "simulation/throw/StrikeMap.h"

#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/math/Random.h"

#include <sys/wait.h>
#include <unistd.h>
#include <fstream>
#include <iostream>
#include <thread>

namespace bowling {

namespace {

/// Remembers which pins the ball itself touches.
class BallWitness final : public Component {
public:
    uint16_t touched = 0;

private:
    void OnCollisionEnter(Collider& other, Vec3, Vec3) override {
        // Pins are named by their numbers, so touching pin 7 sets bit 6, the same order as in
        // standing.
        if (other.Tag() == "pin") touched = static_cast<uint16_t>(touched | 1 << (std::stoi(other.Name()) - 1));
    }
};

// A pin also counts as fallen if it is upright but has left the lane at the side, past the end or
// downwards.
bool IsFallen(const Object& pin) {
    const Vec3 place = pin.Position();
    return Angle(pin.Up(), {0, 1, 0}) > FallAngle || std::fabs(place.x) > Alley::LaneWidth / 2 || place.z < Alley::LaneEndZ ||
           place.y < -0.1f;
}

float Scatter(float deviation) {  // bell-shaped enough
    float sum = -6;
    // Twelve even draws from 0 to 1 have a mean of 6 and a variance of 12 * 1/12 = 1. Starting at
    // -6 centres the sum on zero, so the result has the wanted deviation and stays within six
    // times that.
    for (int i = 0; i < 12; ++i) sum += Random::Range(0.f, 1.f);
    return sum * deviation;
}

}  // namespace

ThrowResult ThrowAtRack(const Hit& hit, const PhysicsSet& set) {
    constexpr float CountAfter = 2.2f;
    ResetEngine();
    MakeAlley();
    Object* pins[10];
    for (int i = 0; i < 10; ++i) {
        pins[i] = Object::Create(std::to_string(i + 1));
        pins[i]->SetTag("pin");
        pins[i]->SetPosition(PinSpot(i + 1));
        MakePin(*pins[i], set);
    }
    // The path crosses the offset at the moment of the blow.
    const float angle = hit.angle * DegToRad, reach = Alley::BallRadius + 0.129f;
    // At the blow the middles are reach apart, so the root is what remains of that distance along
    // the lane after the offset. The max keeps the root real when the offset is wider than reach
    // and the ball would miss the head pin.
    const float gap  = std::sqrt(std::max(reach * reach - hit.offset * hit.offset, 0.f)) + hit.way;
    Object*     ball = Object::Create("ball");
    const Vec3  way(std::sin(angle), 0, -std::cos(angle));
    // The start is moved sideways by what the angle will carry the ball over hit.way: at 5 degrees
    // and 0.6 that is about 0.052. The right-hand side is negative x here.
    ball->SetPosition({-hit.offset - std::tan(angle) * hit.way, Alley::BallRadius, Alley::HeadPinZ + gap});
    Body* body = MakeBall(*ball, set);
    body->SetVelocity(way * hit.speed);
    // The axis lies flat and square to the way: at angle 0 the way is (0, 0, -1) and the axis (-1,
    // 0, 0).
    body->SetSpin(Vec3(way.z, 0, -way.x) * hit.spin);
    auto* witness = ball->Add<BallWitness>();

    ThrowResult result;
    const auto  isOver = [&] {
        return ball->Position().z < Alley::LaneEndZ &&
               std::all_of(pins, pins + 10, [](const Object* pin) { return IsFallen(*pin); });
    };
    // The run-up is added to the limit so that the pins get the same time after the blow from near
    // or far: 0.6 at speed 17 adds about 0.035 seconds.
    RunUntil(isOver, CountAfter + hit.way / hit.speed);
    for (int i = 0; i < 10; ++i)
        if (!IsFallen(*pins[i])) result.standing = static_cast<uint16_t>(result.standing | 1 << i);
    // The witness belongs to the ball, so it is read before the engine is reset.
    result.touched = witness->touched;
    ResetEngine();
    return result;
}

float StrikeCell::Strikes() const {
    const auto strikes = std::count_if(throws.begin(), throws.end(), [](const ThrowResult& one) { return one.standing == 0; });
    return throws.empty() ? 0 : static_cast<float>(strikes) / static_cast<float>(throws.size());
}
float StrikeCell::Fall() const {
    int fallen = 0;
    for (const ThrowResult& one : throws) fallen += 10 - __builtin_popcount(one.standing);
    return throws.empty() ? 0 : static_cast<float>(fallen) / static_cast<float>(throws.size());
}

// Bits 6 and 9 set give "7-10", since bit i is pin i + 1.
std::string LeaveName(uint16_t standing) {
    std::string name;
    for (int i = 0; i < 10; ++i)
        if (standing >> i & 1) name += (name.empty() ? "" : "-") + std::to_string(i + 1);
    return name.empty() ? "X" : name;
}

/// A good bowler aims at the cell, and his ball begins anywhere between two steps of the physics.
static Hit Aim(const StrikeCell& cell) {
    Hit hit;
    // The deviation is a share of the speed: 0.02 at 17 is 0.34.
    hit.speed  = cell.speed > 0 ? cell.speed * (1 + Scatter(0.02f)) : Random::Range(15.f, 20.f);
    hit.offset = cell.offset + Scatter(0.03f);
    hit.angle  = cell.angle + Scatter(0.5f);
    hit.spin += Scatter(1);
    // This needs the final speed, because the ball covers speed times one step between two looks
    // of the physics.
    hit.way += Random::Range(0.f, hit.speed * Time::PhysicsStep());
    return hit;
}

void MapStrikes(std::vector<StrikeCell>& cells, int throwsPerCell, const PhysicsSet& set, int processes) {
    struct Report {
        uint32_t    cell;
        ThrowResult result;
    };
    std::vector<pid_t> workers;
    int                pipe[2];
    if (::pipe(pipe) != 0) return;
    for (int worker = 0; worker < processes; ++worker) {
        const pid_t child = fork();
        if (child != 0) {
            workers.push_back(child);
            continue;
        }
        // From here to _exit runs only in the child, which just writes.
        close(pipe[0]);
        const size_t all = cells.size() * static_cast<size_t>(throwsPerCell);
        // Each worker takes every processes-th throw from its own number on: with 4 processes,
        // worker 1 does 1, 5, 9 and so on. The remainder by the cell count picks the cell, so the
        // cells fill evenly.
        for (size_t i = static_cast<size_t>(worker); i < all; i += static_cast<size_t>(processes)) {
            Random::Seed(i + 1);
            const Hit    hit = Aim(cells[i % cells.size()]);
            const Report report{static_cast<uint32_t>(i % cells.size()), ThrowAtRack(hit, set)};
            // A report is far smaller than PIPE_BUF, so the system writes it in one piece and
            // those of several workers do not mix.
            if (write(pipe[1], &report, sizeof report) != sizeof report) _exit(1);
        }
        // _exit leaves out the exit handlers and does not flush output buffers copied from the
        // parent, which would print their text twice.
        _exit(0);
    }
    // The parent must give up its own writing end, or the read below would wait for ever once the
    // workers are done.
    close(pipe[1]);
    for (Report report; read(pipe[0], &report, sizeof report) == sizeof report;)
        cells[report.cell].throws.push_back(report.result);
    close(pipe[0]);
    // Waiting comes after the reading: a worker blocked on a full pipe would not end.
    for (const pid_t worker : workers) waitpid(worker, nullptr, 0);
}

/// The leaves of a cell, the most frequent first.
static std::vector<std::pair<std::string, int>> Leaves(const StrikeCell& cell) {
    std::map<std::string, int> counts;
    for (const ThrowResult& one : cell.throws)
        if (one.standing != 0) ++counts[LeaveName(one.standing)];
    std::vector<std::pair<std::string, int>> sorted(counts.begin(), counts.end());
    // The map yields the names in order, and the stable sort keeps that order among equal counts,
    // whatever order the reports arrived in.
    std::stable_sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) { return a.second > b.second; });
    return sorted;
}

/// One square a cell: its colour and figure say how often it strikes, below stand the fall and what stays most.
static void Draw(std::span<const StrikeCell> cells, size_t columns, const char* file) {
    constexpr int Width = 96, Height = 72, Margin = 60;
    std::ofstream svg(file);
    const auto    text = [&](size_t x, size_t y, int size, const auto&... parts) {
        svg << "<text x='" << x << "' y='" << y << "' font-size='" << size << "'>";
        (svg << ... << parts) << "</text>\n";
    };
    const size_t rows = cells.size() / columns;
    svg << "<svg xmlns='http://www.w3.org/2000/svg' width='" << Margin + columns * Width + 10 << "' height='"
        << Margin + rows * Height + 10
        << "' font-family='sans-serif' text-anchor='middle'>\n<rect width='100%' height='100%' fill='white'/>\n";
    text(Margin + columns * Width / 2, 18, 14, "strikes by offset from the head pin's middle and by entry angle in degrees");
    for (size_t i = 0; i < cells.size(); ++i) {
        const StrikeCell& cell = cells[i];
        const size_t      x = Margin + i % columns * Width, y = Margin + i / columns * Height, middle = x + Width / 2;
        const int         share = RoundEven(100 * cell.Strikes());
        // No strikes give hue 220 at 85% lightness, a pale blue; 50% gives hue 120 at 69%, and
        // 100% hue 20 at 52%.
        svg << "<rect x='" << x << "' y='" << y << "' width='" << Width << "' height='" << Height << "' stroke='white' fill='hsl("
            << 220 - 2 * share << ",70%," << 85 - share / 3 << "%)'/>\n";
        text(middle, y + 26, 20, share, "%");
        text(middle, y + 44, 12, RoundEven(cell.Fall() * 10) / 10.0, " pins");
        std::string stays;
        // A name that is too long is passed over, and a shorter, rarer one after it may still get
        // in.
        for (const auto& [name, count] : Leaves(cell))
            if (stays.size() + name.size() < 14) stays += (stays.empty() ? "" : ", ") + name;
        text(middle, y + 61, 11, stays);
        // The headings are taken from the first row and the first column, so the offset must
        // change fastest in cells.
        if (i < columns) text(middle, Margin - 8, 13, cell.offset);
        if (i % columns == 0) text(Margin / 2, y + Height / 2, 13, cell.angle);
    }
    svg << "</svg>\n";
}

int BenchStrikes() {
    constexpr float         Offsets[] = {0, 0.05f, 0.1f, 0.145f, 0.19f, 0.24f, 0.29f}, Angles[] = {0, 1, 2, 3, 4, 5, 6, 7, 8};
    // hardware_concurrency may return 0, and without a worker nothing would be thrown.
    const int               processes = static_cast<int>(std::max(std::thread::hardware_concurrency(), 1u));
    std::vector<StrikeCell> cells, pocket;
    for (const float angle : Angles)
        for (const float offset : Offsets) cells.push_back({offset, angle});
    for (const float angle : {0.f, 3.f, 5.f})
        for (const float speed : {15.f, 16.f, 17.f, 18.f, 19.f, 20.f}) pocket.push_back({0.145f, angle, speed});
    // Nine angles by seven offsets are 63 cells, so this makes 18900 throws; the 18 pocket cells
    // make 9000 more.
    MapStrikes(cells, 300, PhysicsSet(), processes);
    MapStrikes(pocket, 500, PhysicsSet(), processes);
    for (const StrikeCell& cell : cells) {
        std::cout << "offset " << cell.offset << ", " << cell.angle << " degrees: " << RoundEven(100 * cell.Strikes())
                  << " % strikes, " << cell.Fall() << " pins;";
        size_t shown = 0;
        for (const auto& [name, count] : Leaves(cell))
            if (++shown <= 4) std::cout << " " << name << " (" << count << ")";
        std::cout << "\n";
    }
    for (const StrikeCell& cell : pocket)
        std::cout << "the pocket at speed " << cell.speed << ", " << cell.angle << " degrees: " << RoundEven(100 * cell.Strikes())
                  << " % strikes\n";
    Draw(cells, std::size(Offsets), "build/strikes.svg");
    std::cout << "{\"cells\": [";
    for (const StrikeCell& cell : cells)
        std::cout << (&cell == cells.data() ? "" : ", ") << "{\"offset\": " << cell.offset << ", \"angle\": " << cell.angle
                  << ", \"strikes\": " << cell.Strikes() << ", \"fall\": " << cell.Fall() << "}";
    std::cout << "]}" << std::endl;
    return 0;
}

}  // namespace bowling
