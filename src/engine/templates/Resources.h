// What lies below res/, by path without extension. A missing resource is none, no error, and may be asked for again.
#pragma once

#include "engine/objects/Fields.h"

#include <optional>

namespace engine::Resources {

/// Loads a resource of one type from a checked path; none if there is none.
using Loader = std::shared_ptr<void> (*)(const std::string& path);

std::shared_ptr<void> Load(const void* typeKey, std::string_view path);
void                  SetLoader(const void* typeKey, Loader loader);

template <class T>
std::shared_ptr<T> Load(std::string_view path) {
    return std::static_pointer_cast<T>(Load(&TypeKey<T>, path));
}
template <class T>
void SetLoader(Loader loader) {
    SetLoader(&TypeKey<T>, loader);
}

/// The file's address with the first of the extensions that exists; an extension written out is taken literally.
std::optional<std::string> FindFile(std::string_view path, std::initializer_list<const char*> extensions);
/// Raw bytes; tries .xts, .txt, .xml.
std::optional<std::string> ReadText(std::string_view path);

/// Parts of paths come from other players: nothing that leaves the folder.
bool IsSafePath(std::string_view path);

/// The folder res beside the program or above it, wherever it is called from, unless set.
const std::string& Folder();
void               SetFolder(std::string folder);
/// Paths that begin with the prefix lead into another folder from now on: downloaded packs.
void Mount(std::string prefix, std::string folder);
/// Paths of all files below a folder of res/ with the extension, which is cut off.
std::vector<std::string> List(std::string_view below, std::string_view extension);

}  // namespace engine::Resources
