// Outside services: each is a small interface with a stand-in that plays its part on this machine.
#pragma once

#include "engine/text/NamedEnum.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The service in use: its stand-in unless another was installed.
template <class T>
std::vector<std::unique_ptr<T>>& InstalledServices() {
    static std::vector<std::unique_ptr<T>> services;
    return services;
}
template <class T>
T& Service() {
    auto& services = InstalledServices<T>();
    if (services.empty()) services.push_back(T::MakeStandIn());
    return *services.back();
}
/// The one before it lives on, since it may still owe answers.
template <class T>
void UseService(std::unique_ptr<T> service) {
    InstalledServices<T>().push_back(std::move(service));
}

NAMED_ENUM(Mood, Succeeds, Fails, IsSilent)

/// Tells a stand-in how to answer from now on, and after how many seconds of real time. Scripts and the developer
/// screen do so by the service's name.
void SetMood(std::string_view service, Mood mood, float delay = 0);

/// What all stand-ins have in common: they answer in a later frame, as they are told.
class StandIn {
protected:
    StandIn(std::string name, Mood usual = Mood::Succeeds) : name(std::move(name)), usual(usual) {}

    void Answer(std::function<void(bool isSuccess)> answer) const;
    Mood CurrentMood() const;

private:
    std::string name;
    Mood        usual;
};

}  // namespace engine
