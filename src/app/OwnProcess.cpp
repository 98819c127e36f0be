/*
 * Runs this program's own executable as a child process and polls, stops or kills it by its pid,
 * which becomes -1 once its end has been collected.
 */
#include "app/OwnProcess.h"

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>

namespace bowling {

OwnProcess::OwnProcess(const std::vector<std::string>& words, const std::string& folder) {
    std::vector<const char*> arguments = {"bowling"};
    for (const std::string& word : words) arguments.push_back(word.c_str());
    arguments.push_back(nullptr);
    setenv("XDG_DATA_HOME", folder.c_str(), 1);
    setenv("XDG_CACHE_HOME", (folder + "/cache").c_str(), 1);
    process = fork();
    if (process != 0) return;
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    execv("/proc/self/exe", const_cast<char* const*>(arguments.data()));
    _exit(1);
}

OwnProcess::~OwnProcess() {
    if (process <= 0) return;
    kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
}

std::optional<int> OwnProcess::Answer() {
    int state = 0;
    if (process > 0 && waitpid(process, &state, WNOHANG) == process) {
        // The system may give a collected pid to another process, so the destructor must not kill
        // it.
        process = -1;
        answer  = WIFEXITED(state) ? WEXITSTATUS(state) : 1;
    }
    return answer;
}

void OwnProcess::Stop() {
    if (Answer()) return;
    kill(process, SIGTERM);
    // At most 200 waits of 10 ms, about two seconds; what still runs is left to the destructor.
    for (int tries = 0; tries < 200 && !Answer(); ++tries) usleep(10'000);
}

}  // namespace bowling
