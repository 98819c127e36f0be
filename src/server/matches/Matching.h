#pragma once

#include <map>
#include <optional>
#include <vector>

namespace bowling {

/// Who waits for an opponent, by stage.
class Matching {
public:
    void Add(int pid, int stage, double now) { waiting[stage].push_back({pid, now}); }
    void Remove(int pid) {
        for (auto& [stage, queue] : waiting) std::erase_if(queue, [&](const Waiting& one) { return one.pid == pid; });
    }
    /// Whoever has waited longest there.
    std::optional<int> Take(int stage) {
        auto& queue = waiting[stage];
        if (queue.empty()) return {};
        const int pid = queue.front().pid;
        queue.erase(queue.begin());
        return pid;
    }
    bool Has(int pid) const {
        bool isThere = false;
        ForEach([&](int one, int, double) { isThere |= one == pid; });
        return isThere;
    }
    /// Calls for each who waits: use(pid, stage, since).
    template <class Use>
    void ForEach(Use use) const {
        for (const auto& [stage, queue] : waiting)
            for (const Waiting& one : queue) use(one.pid, stage, one.since);
    }

private:
    struct Waiting {
        int    pid;
        double since;
    };
    std::map<int, std::vector<Waiting>> waiting;  // the longest first
};

}  // namespace bowling
