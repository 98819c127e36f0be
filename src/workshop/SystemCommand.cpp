/*
 * Runs command line tools for debug builds and reads their answers from what they print. Run does
 * the work for the pod and svn helpers: it blocks until the child has finished, returns its output
 * and logs its errors. The exit status is not passed on, so the svn helpers that return a number
 * or a bool search the text instead.
 */
#include "workshop/SystemCommand.h"
#ifndef NDEBUG

#include "core/Utility.h"
#include "engine/log/Log.h"
#include "engine/objects/Fields.h"
#include "engine/services/Device.h"

#include <poll.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

namespace bowling::SystemCommand {

using namespace engine;

std::string Run(const std::vector<std::string>& command, const std::string& folder) {
    std::vector<char*> arguments;
    for (const std::string& word : command) arguments.push_back(const_cast<char*>(word.c_str()));
    // execvp needs a null at the end. The other pointers borrow from command, which outlives them.
    arguments.push_back(nullptr);
    int pipes[2][2];  // output and errors
    if (command.empty() || pipe(pipes[0]) != 0) return {};
    if (pipe(pipes[1]) != 0) return close(pipes[0][0]), close(pipes[0][1]), "";
    const pid_t child = fork();
    if (child == 0) {
        dup2(pipes[0][1], STDOUT_FILENO), dup2(pipes[1][1], STDERR_FILENO);
        for (const auto& both : pipes) close(both[0]), close(both[1]);
        // The folder changes in the child alone. No shell is involved, so spaces and quotes in a
        // word arrive untouched.
        if (chdir(folder.c_str()) == 0) execvp(arguments[0], arguments.data());
        // Reached only if chdir or execvp failed. _exit leaves the parent's exit handlers and
        // buffered output alone.
        _exit(127);
    }
    // While the parent held these write ends, read would never see the end of the output.
    close(pipes[0][1]), close(pipes[1][1]);

    std::string written[2];
    pollfd      open[2] = {{pipes[0][0], POLLIN, 0}, {pipes[1][0], POLLIN, 0}};
    // Both pipes are drained together, since a child blocked on one full pipe would never finish
    // the other. poll skips an entry whose descriptor is -1.
    while (open[0].fd >= 0 || open[1].fd >= 0) {
        poll(open, 2, -1);
        for (int i = 0; i < 2; ++i) {
            char buffer[4096];
            if (open[i].fd < 0 || open[i].revents == 0) continue;
            const ssize_t count = read(open[i].fd, buffer, sizeof buffer);
            if (count > 0)
                written[i].append(buffer, static_cast<size_t>(count));
            else
                close(std::exchange(open[i].fd, -1));
        }
    }
    // Waiting comes after reading, or a full pipe would hang both sides. After a failed fork, -1
    // would mean any child.
    if (child > 0) waitpid(child, nullptr, 0);
    if (!written[1].empty()) LogError(command[0], ": ", written[1]);
    return written[0];
}

std::string PodInstall(const std::string& path) { return Run({"pod", "install"}, path); }

// ---- version control

std::string CheckSvnStatusNormal(const std::string& full_path) { return Run({"svn", "status", "--", full_path}); }

static std::string Update(const std::string& full_path, int revision) {
    return Run({"svn", "update", "-r", revision >= 1 ? std::to_string(revision) : "HEAD", "--", full_path});
}

bool UpdateSvnRevision(const std::string& full_path, int revision) {
    // The full stop keeps revision 42 from matching 421.
    return Update(full_path, revision).find("revision " + std::to_string(revision) + ".") != std::string::npos;
}

int GetUpdatedSvnRevision(const std::string& full_path, int revision) {
    constexpr std::string_view Mark   = "At revision ";
    const std::string          output = Update(full_path, revision);
    const size_t               at     = output.find(Mark);
    int                        found  = -1;
    // In "At revision 57." the mark is 12 long and the full stop is at 14, so two characters are
    // read. Without the mark or a readable number the result is -1.
    return at != output.npos && ReadValue(output.substr(at + Mark.size(), output.find('.', at) - at - Mark.size()), found) ? found
                                                                                                                           : -1;
}

int GetSvnRevision(const std::string& full_path) {
    if (!std::filesystem::exists(full_path)) return -1;
    // HEAD asks for the repository's newest revision rather than that of the working copy.
    std::string output = Run({"svn", "info", "--show-item", "revision", "-r", "HEAD", "--", full_path});
    while (!output.empty() && std::isspace(static_cast<unsigned char>(output.back()))) output.pop_back();
    int revision = -1;
    return ReadValue(output, revision) ? revision : -1;
}

}  // namespace bowling::SystemCommand

bool bowling::AutoBuildMailSender::MailTo(const std::string& to, const std::string& subject, const std::string& body) {
    return engine::Service<engine::Device>().OpenLink(Utility::MailLink(to, subject, body));
}

#endif
