#pragma once

#include <optional>
#include <string>
#include <vector>

#include <sys/types.h>

namespace bowling {

/// This program once more, killed without a warning at the end.
class OwnProcess {
public:
    /// With these words on its command line, and its folders below that one.
    OwnProcess(const std::vector<std::string>& words, const std::string& folder);
    ~OwnProcess();
    OwnProcess(const OwnProcess&) = delete;

    /// Its answer, once it has ended by itself.
    std::optional<int> Answer();
    /// Asks it to end, which a script does with a word on where it was. Waits for that, but not long.
    void Stop();

private:
    pid_t              process;
    std::optional<int> answer;
};

}  // namespace bowling
