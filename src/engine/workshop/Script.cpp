/*
 * Reads a script line by line, splits each line into words and calls the command registered under
 * the first. A command gets all the words, its own name at index 0, and returns an empty text or
 * what went wrong; the first fault ends the script. RunScript runs no frames itself: commands that
 * need the game to react feed the input and then run the loop.
 */
#include "engine/workshop/Script.h"
#include "engine/time/Pace.h"

#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/math/Random.h"
#include "engine/objects/Object.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

#include <csignal>
#include <fstream>

namespace engine {

namespace {

using Line = std::vector<std::string>;

// Made at the first call, so that commands of other source files can register before main, in
// whatever order those files are initialised.
std::map<std::string, ScriptCommand::Run>& Commands() {
    static std::map<std::string, ScriptCommand::Run> commands;
    return commands;
}

// `otherwise` stands when the line has no word at that index.
float Number(const Line& words, size_t index, float otherwise = 0) {
    float value = otherwise;
    if (index < words.size()) ReadValue(words[index], value);
    return value;
}

// Words are joined by one blank each, however many the script had between them; `from` past the
// end gives an empty text.
std::string Joined(const Line& words, size_t from) {
    std::string text;
    for (size_t i = from; i < words.size(); ++i) text += (i > from ? " " : "") + words[i];
    return text;
}

/// From design pixels around the middle to pixels of the screen.
Vec2 Pixel(Vec2 point) {
    const Vec2 screen = Input::ScreenSize();
    // The smaller ratio keeps the whole design area of 640 by 960 on the screen. On 1280 by 2400
    // the ratios are 2 and 2.5, so 0 -200 becomes 640, 800.
    return screen / 2 + point * std::min(screen.x / 640, screen.y / 960);
}

bool IsNumber(const std::string& word) {
    float value = 0;
    return ReadValue(word, value);
}

// A label wins over a button, and an object with neither counts as having an empty text.
std::string TextOf(const Object& object) {
    if (const auto* label = object.GetBelow<Label>()) return label->Text();
    if (const auto* button = object.GetBelow<Button>()) return button->Text();
    return {};
}

void FinishTouches() {
    while (Input::IsBusy() && !IsQuitting()) RunFrames(1);
    // Gives the game two frames to answer the touch before the next line looks at it.
    RunFrames(2);
}

// Two numbers are a point, anything else is a name. For a bare `tap` the `at` inside the wait
// throws, and RunLine reports the lacking word.
std::string Tap(const Line& words) {
    constexpr float Patience = 5;  // what has just been opened still moves
    if (words.size() == 3 && IsNumber(words[1]))
        Input::Tap(Pixel({Number(words, 1), Number(words, 2)}));
    else if (RunUntil([&] { return Input::IsInReach(words.at(1)); }, Patience))
        Input::Tap(words[1]);
    else
        return words[1] + (FindObject(words[1]) ? " is covered or takes no touches" : " is not shown");
    FinishTouches();
    return {};
}

std::string Swipe(const Line& words) {
    std::vector<Vec2> way;
    size_t            i = 1;
    // Takes pairs until a word is no number. In `swipe 0 -300 20 100 in 0.15` it stops at index 5,
    // the `in`, and the duration comes from index 6.
    for (; i + 1 < words.size() && IsNumber(words[i]); i += 2) way.push_back(Pixel({Number(words, i), Number(words, i + 1)}));
    Input::Swipe(way, i < words.size() && words[i] == "in" ? Number(words, i + 1, 0.2f) : 0.2f);
    FinishTouches();
    return {};
}

/// What is wrong with an object, after its name: nothing if it is `shown`, `hidden`, or has that text.
std::string FaultOf(const std::string& name, const std::string& wanted) {
    const Object* object = FindObject(name);
    // Asked before the null check, because here a missing object is the wanted result.
    if (wanted == "hidden") return object ? name + " is still there" : "";
    if (!object) return name + " does not appear";
    if (wanted.empty() || wanted == "shown") return {};
    const std::string text = TextOf(*object);
    return text == wanted ? "" : name + " says \"" + text + "\"";
}

// `until labelScore 50 within 5` finds `within` at index 3, so the limit is 5 and the wanted text
// is what stands from index 2 up to there, `50`.
std::string WaitUntil(const Line& words) {
    const auto        within = std::find(words.begin(), words.end(), "within");
    const float       limit  = within == words.end() ? 10 : Number(words, static_cast<size_t>(within - words.begin()) + 1, 10);
    const std::string wanted = Joined({words.begin(), within}, 2);
    std::string       fault;
    // Each try overwrites the fault, so after the time is up the last one is returned, and after
    // success an empty one.
    RunUntil([&] { return (fault = FaultOf(words.at(1), wanted)).empty(); }, limit);
    return fault;
}

// Does not wait, unlike `until`. For sounds a part of the clip's name is enough.
std::string Expect(const Line& words) {
    if (words.at(1) != "sound") return FaultOf(words[1], Joined(words, 2));
    for (const auto& one : SoundDevice::TakeLog())
        if (one.clip.find(words.at(2)) != one.clip.npos) return {};
    return "no sound " + words[2];
}

std::string Shot(const Line& words) {
    if (!Window::IsOpen() && !Window::Open(Window::Kind::Offscreen)) return "there is nothing to draw on";
    Renderer::Rest(false);
    // Drawing must be on before these frames run, since the picture read next is what they leave
    // in the window.
    RunFrames(2);
    const bool isWritten = Files::WriteAtomic(words.at(1), EncodePng(Window::Read()));
    Renderer::Rest(!Window::IsShown());  // nobody sees the frames between two pictures, and they would cost the game its pace
    return isWritten ? "" : "cannot write " + words[1];
}

// Nothing reads this array; its elements register themselves as they are constructed.
const ScriptCommand builtIn[] = {
    {"tap", Tap},
    {"swipe", Swipe},
    {"until", WaitUntil},
    {"expect", Expect},
    {"shot", Shot},
    {"hold",
     [](const Line& words) {
         // The first point puts the finger down and the others move it. It is not lifted, so the
         // command runs a fixed number of frames: `hold 0 -300 0 -380` has 5 words and gets 3.
         for (size_t i = 1; i + 1 < words.size(); i += 2) {
             const Vec2 point = Pixel({Number(words, i), Number(words, i + 1)});
             i == 1 ? Input::Down(point) : Input::Move(point);
         }
         RunFrames(static_cast<int>(words.size()) / 2 + 1);
         return std::string();
     }},
    {"release",
     [](const Line&) {
         Input::Up();
         FinishTouches();
         return std::string();
     }},
    {"wait",
     [](const Line& words) {
         RunFor(Number(words, 1));
         return std::string();
     }},
    {"tilt",
     [](const Line& words) {
         // `tilt 0.2` alone keeps -1 on the second axis, and a second number replaces it.
         Input::SetAcceleration({Number(words, 1), Number(words, 2, -1), 0});
         return std::string();
     }},
    {"back",
     [](const Line&) {
         Input::PressBack();
         RunFrames(2);
         return std::string();
     }},
    {"type",
     [](const Line& words) {
         Input::Type(Joined(words, 1));
         RunFrames(2);
         return std::string();
     }},
    {"enter",
     [](const Line&) {
         Input::Enter();
         RunFrames(2);
         return std::string();
     }},
    {"pause",
     [](const Line&) {
         Input::PauseApp(true);
         RunFrames(1);
         return std::string();
     }},
    {"resume",
     [](const Line&) {
         Input::PauseApp(false);
         RunFrames(1);
         return std::string();
     }},
    {"seed",
     [](const Line& words) {
         Random::Seed(static_cast<uint64_t>(Number(words, 1)));
         return std::string();
     }},
    {"pace",
     [](const Line& words) {
         // A fraction is cut off: `pace 2.5` sets 2.
         SetPace(words.at(1) == "real" ? 1 : static_cast<int>(Number(words, 1)));
         return std::string();
     }},
    {"print",
     [](const Line& words) {
         std::puts(Joined(words, 1).c_str());
         return std::string();
     }},
};

/// Whoever starts scripts loses patience with one that hangs: it then says where.
volatile std::sig_atomic_t isStopped = 0;

void ListenForStop() {
    std::signal(SIGTERM, [](int) {
        isStopped = 1;
        Quit();
    });
}

std::string RunLine(const Line& words) {
    const auto command = Commands().find(words[0]);
    if (command == Commands().end()) return "there is no command " + words[0];
    try {
        // A missing word makes `words.at` throw out_of_range, which must be caught first because
        // it is an std::exception too. Other exceptions are reported with their own text.
        return command->second(words);
    } catch (const std::out_of_range&) { return words[0] + " lacks a word"; } catch (const std::exception& error) {
        return Joined(words, 0) + " fails: " + error.what();
    }
}

}  // namespace

ScriptCommand::ScriptCommand(std::string name, Run run) {
    // emplace keeps the command that came first; a second one of that name is logged and not used.
    if (!Commands().emplace(name, run).second) LogError("two script commands are called ", name);
}

bool RunScript(const std::string& file) {
    std::ifstream stream(file);
    if (!stream) {
        LogError("there is no script ", file);
        return false;
    }
    return RunScript(stream, file);
}

bool RunScript(std::istream& lines, const std::string& name) {
    ListenForStop();
    std::string line;
    // Empty lines and comments are counted too, so the number in the log is the line in the file.
    for (int number = 1; std::getline(lines, line) && !IsQuitting(); ++number) {
        // Without a `#` find gives npos and substr keeps the whole line. A `#` inside a text to
        // type cuts it off as well.
        std::istringstream text(line.substr(0, line.find('#')));
        Line               words;
        for (std::string word; text >> word;) words.push_back(word);
        if (words.empty()) continue;
        const std::string wrong = RunLine(words);
        // The stop goes before the command's own fault, which may only come from a wait that was
        // cut short.
        if (isStopped || !wrong.empty()) {
            LogError(name, ":", number, ": ", isStopped ? "stopped at " + Joined(words, 0) : wrong);
            return false;
        }
    }
    // Errors logged along the way fail the script even when each of its lines went well.
    return LoggedErrors() == 0;
}

}  // namespace engine
