// Plays the game by a script: touches, tilt, waits and expectations, one a line.
//
//     until btnPlay                    waits until it is shown; `within 5` sets another limit than 10 s. Where several have the
//                                      name, panelMine/btnPlay is the one below panelMine. `until labelScore 50` waits for its
//                                      text, `until btnPlay hidden` until it is away
//     tap btnPlay                      or at design pixels from the middle: tap 0 -200
//     swipe 0 -300 20 100 in 0.15      along the points
//     hold 0 -300 0 -380               a finger that goes along the points and stays, until `release`
//     tilt 0.2                         g to the right, until the next tilt
//     wait 1.5
//     expect labelScore 50             its text; `shown` and `hidden` ask whether it is there
//     expect sound strike              started since the last such line
//     shot result.png
//     back, type TEXT, enter, pause, resume, seed N, pace real (or so many times as fast), print TEXT
#pragma once

#include <iosfwd>
#include <string>
#include <vector>

namespace engine {

/// Runs the file; true if every expectation held. The first one that fails ends it, with its line in the log; so does SIGTERM.
bool RunScript(const std::string& file);
bool RunScript(std::istream& lines, const std::string& name);

/// Further lines, from the game's own modules: the words after the name are passed on; a text that is returned says what
/// went wrong.
struct ScriptCommand {
    using Run = std::string (*)(const std::vector<std::string>& words);
    ScriptCommand(std::string name, Run run);
};

}  // namespace engine
