// Reads the rows of the data tables. Not a general XML parser: the tables name some columns in ways that one refuses.
#pragma once

#include <string>
#include <string_view>

namespace engine {

/// Goes forward through a text from tag to tag:
///
///     while (reader.Next("Node"))                            // every row
///         while (reader.NextIn("Node"))                      // its cells
///             if (reader.Name() == "Id") ReadValue(reader.Text(), row.id);
class TagReader {
public:
    /// The text must outlive the reader.
    explicit TagReader(std::string_view text) : rest(text) {}

    /// The next tag, whatever it is; false at the end.
    bool Next();
    /// The next opening tag of that name; false at the end.
    bool Next(std::string_view name);
    /// The next opening tag inside the element whose opening tag was read; false at its closing tag or the end.
    bool NextIn(std::string_view element);

    /// Everything between the brackets but the slash of a closing tag; blanks count.
    std::string_view Name() const { return name; }
    /// The name alone, without attributes and blanks behind it.
    std::string_view Element() const { return name.substr(0, name.find_first_of(" \t\r\n")); }
    bool             IsOpening() const { return isOpening; }
    /// What stands between this tag and the next, without blanks at the ends. Good until the next tag is read.
    std::string_view Text() const { return text; }
    /// What stands behind the tag.
    std::string_view Rest() const { return rest; }

private:
    std::string_view rest, name, text;
    std::string      decoded;
    bool             isOpening = false, isClosedAtOnce = false;
};

}  // namespace engine
