#pragma once

// Lists the members of a record that are read from its file and written to it, each under its own name:
//
//     struct Price {
//         int Gems = 0;
//         std::string For;
//
//         FIELDS(Gems, For)
//     };
//
// A member of a saved game therefore can't be renamed, unless `Fields` is written by hand with the old name.
#define FIELDS(...)                             \
    template <typename Visit>                   \
    void Fields(Visit&& field) {                \
        FIELDS_EXPAND(FIELDS_EACH(__VA_ARGS__)) \
    }

// The preprocessor has no loops, and a macro can't expand itself. FIELDS_EACH handles one member and leaves a
// call for the others, which expands when the text is scanned again: often enough for 86 members.
#define FIELDS_EACH(member, ...) \
    field(#member, member);      \
    __VA_OPT__(FIELDS_NEXT FIELDS_ROUND(__VA_ARGS__))
#define FIELDS_NEXT() FIELDS_EACH
#define FIELDS_ROUND ()
#define FIELDS_EXPAND(...) FIELDS_SCAN_3(FIELDS_SCAN_3(FIELDS_SCAN_3(FIELDS_SCAN_3(__VA_ARGS__))))
#define FIELDS_SCAN_3(...) FIELDS_SCAN_2(FIELDS_SCAN_2(FIELDS_SCAN_2(FIELDS_SCAN_2(__VA_ARGS__))))
#define FIELDS_SCAN_2(...) FIELDS_SCAN_1(FIELDS_SCAN_1(FIELDS_SCAN_1(FIELDS_SCAN_1(__VA_ARGS__))))
#define FIELDS_SCAN_1(...) __VA_ARGS__
