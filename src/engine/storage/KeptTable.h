#pragma once

#include "engine/formats/Json.h"

namespace engine {

/// A table of keys and values in one file of the data folder, written at every change. A file that is there and cannot be read
/// stays as it is: then changes last as long as the game. One that makes no sense or is gone gives way to what it was at the last
/// start.
class KeptTable {
public:
    explicit KeptTable(const char* fileName) : fileName(fileName) {}

    /// Null if the key is absent.
    const Json& Get(std::string_view key) { return Current()[key]; }
    void        Set(std::string_view key, Json value);
    void        Erase(std::string_view key);
    void        EraseAll();

private:
    /// Reads the file at first use, and again when the data folder has changed.
    Json& Current();
    void  Save();

    const char* fileName;
    std::string path;
    bool        isStored = true;
    Json        values;
};

}  // namespace engine
