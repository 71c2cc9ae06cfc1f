#include "engine/core/stack_trace.h"

#include <cxxabi.h>
#include <elf.h>
#include <execinfo.h>
#include <fcntl.h>
#include <link.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <memory>
#include <vector>

namespace engine {
namespace {
constexpr int kMostFrames = 24;

// The functions of this program, from its symbol table: backtrace_symbols() doesn't know static functions.
class Functions {
public:
    Functions() {
        const int file = open("/proc/self/exe", O_RDONLY);
        struct stat info{};
        if (file < 0 || fstat(file, &info) != 0) return;
        // Never unmapped, since the names of the functions point into it.
        const void* image = mmap(nullptr, static_cast<size_t>(info.st_size), PROT_READ, MAP_PRIVATE, file, 0);
        close(file);
        if (image != MAP_FAILED) Read(static_cast<const char*>(image));
    }

    const char* NameAt(uintptr_t address) const {
        const auto next = std::ranges::upper_bound(functions_, address, {}, &Function::begin);
        if (next == functions_.begin()) return nullptr;
        const Function& function = *std::prev(next);
        return address < function.end ? function.name : nullptr;
    }

private:
    struct Function {
        uintptr_t begin, end;
        const char* name;
    };

    void Read(const char* image) {
        const auto& head = *reinterpret_cast<const ElfW(Ehdr)*>(image);
        const auto* sections = reinterpret_cast<const ElfW(Shdr)*>(image + head.e_shoff);
        const auto* table = std::find_if(sections, sections + head.e_shnum,
                                         [](const auto& section) { return section.sh_type == SHT_SYMTAB; });
        if (table == sections + head.e_shnum) return;
        const char* names = image + sections[table->sh_link].sh_offset;
        const auto* symbols = reinterpret_cast<const ElfW(Sym)*>(image + table->sh_offset);
        const uintptr_t start = LoadedAt();
        for (size_t i = 0; i < table->sh_size / sizeof(*symbols); ++i) {
            const ElfW(Sym)& symbol = symbols[i];
            if (ELF64_ST_TYPE(symbol.st_info) != STT_FUNC || symbol.st_size == 0) continue;
            const uintptr_t begin = start + symbol.st_value;
            functions_.push_back({begin, begin + symbol.st_size, names + symbol.st_name});
        }
        std::ranges::sort(functions_, {}, &Function::begin);
    }
    // dl_iterate_phdr() reports the program itself before its libraries.
    static uintptr_t LoadedAt() {
        uintptr_t address = 0;
        dl_iterate_phdr(
            [](dl_phdr_info* program, size_t, void* found) {
                *static_cast<uintptr_t*>(found) = program->dlpi_addr;
                return 1;
            },
            &address);
        return address;
    }

    std::vector<Function> functions_;
};

}  // namespace

std::vector<std::string> StackTrace() {
    static const Functions functions;
    void* frames[kMostFrames];
    const int count = backtrace(frames, kMostFrames);
    std::vector<std::string> trace;
    for (int i = 1; i < count; ++i) {
        // If the caller ends with this call, the return address lies just behind the caller, hence the -1.
        const char* symbol = functions.NameAt(reinterpret_cast<uintptr_t>(frames[i]) - 1);
        if (!symbol) continue;
        int status = 0;
        const std::unique_ptr<char, void (*)(void*)> name(
            abi::__cxa_demangle(symbol, nullptr, nullptr, &status), std::free);
        trace.emplace_back(status == 0 ? name.get() : symbol);
    }
    return trace;
}

}  // namespace engine
