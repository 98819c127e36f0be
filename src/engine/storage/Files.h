// The machine's folders and files.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine::Files {

/// What may be fetched again: downloads.
const std::string& CacheFolder();
/// What must outlive the game: preferences, credentials, private settings.
const std::string& DataFolder();
/// What all players of this machine share: the private settings. The data folder, unless UsePlayer() was called.
const std::string& SharedFolder();
/// All are made when needed. The built-in files are in Resources::Folder().
void SetFolders(std::string cache, std::string data);
/// From now on cache and data lie in folders of his own below the present ones. False if his name cannot be one.
bool UsePlayer(std::string_view name);
/// Keeps other games out of the data folder until this one ends. False if one is in there.
bool LockDataFolder();
/// Fresh empty folders that vanish with the process: for tests and headless runs.
void UseScratchFolders();

/// All bytes, or none if there is no such file, it cannot be read or is larger.
std::optional<std::string> Read(const std::string& path, size_t most = SIZE_MAX);
/// There is nothing of that name. Ask before a new file takes the place of one that could not be read.
bool IsMissing(const std::string& path);
enum class Care { Quick, SurvivesPowerCut };
/// Writes beside the old file and renames, so that there is always a whole one. Makes the folder if needed. Others on
/// the machine cannot read it.
bool WriteAtomic(const std::string& path, std::string_view bytes, Care care = Care::Quick);
/// To the end of the file, which is made if there is none. What the process has written outlives it.
bool Append(const std::string& path, std::string_view bytes);

/// May this be the name of a file? Names come from addresses, ids and tables, so from outside.
bool IsPlainName(std::string_view name);

}  // namespace engine::Files
