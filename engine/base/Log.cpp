/*
 * Prints entries to stderr on the thread that writes them, but tells listeners on the main thread:
 * at once if the entry was written there, otherwise when Deliver empties the queue. Deliver
 * therefore has to be called regularly on the main thread, or entries pile up unheard.
 */
#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {
namespace {

const std::thread::id mainThread = std::this_thread::get_id();
std::atomic<LogKind> printFrom = LogKind::Info;
std::mutex pendingLock;
std::vector<LogEntry> pending;

// Whoever logs is not brought down by a listener. What listeners log themselves is printed only, or a window that fails
// to show a failure would be told of that one too, without end.
void Tell(const LogEntry& entry) {
    // Needs no lock, as Tell runs on the main thread.
    static bool telling = false;
    if (telling) return;
    telling = true;
    try {
        Log::Written()(entry);
    } catch (...) {
        // Ends up in Tell again, which returns at once because `telling` is still set.
        Log::CurrentException("a listener of the log");
    }
    telling = false;
}

const char* Label(LogKind kind) {
    switch (kind) {
        case LogKind::Info:
            return "info";
        case LogKind::Warning:
            return "warning";
        case LogKind::Error:
            return "error";
        case LogKind::Exception:
            return "failure";
    }
    return "";
}

}

void Log::Exception(std::string_view where, const std::exception& failure) {
    Write(LogKind::Exception, failure.what(), where);
}

void Log::CurrentException(std::string_view where) {
    try {
        // Rethrows to find out the type. With no exception being handled, this would terminate the
        // program.
        throw;
    } catch (const std::exception& failure) {
        Exception(where, failure);
    } catch (...) {
        Write(LogKind::Exception, "unknown failure", where);
    }
}

void Log::Write(LogKind kind, std::string_view text, std::string_view stack) {
    // Relies on LogKind being declared in order of severity.
    if (kind >= printFrom.load(std::memory_order_relaxed)) {
        std::string line = std::string(Label(kind)) + ": " + std::string(text);
        if (!stack.empty()) line += " (in " + std::string(stack) + ")";
        line += '\n';
        std::fwrite(line.data(), 1, line.size(), stderr);
    }
    LogEntry entry{kind, std::string(text), std::string(stack)};
    if (std::this_thread::get_id() == mainThread) {
        Tell(entry);
        return;
    }
    std::lock_guard lock(pendingLock);
    pending.push_back(std::move(entry));
}

Event<const LogEntry&>& Log::Written() {
    // Never deleted, so destructors of static objects can still log.
    static Event<const LogEntry&>* written = new Event<const LogEntry&>;
    return *written;
}

void Log::Deliver() {
    std::vector<LogEntry> entries;
    {
        std::lock_guard lock(pendingLock);
        // Emptied by a swap, so other threads need not wait for the listeners.
        entries.swap(pending);
    }
    for (const LogEntry& entry : entries) Tell(entry);
}

void Log::PrintFrom(LogKind kind) {
    printFrom.store(kind, std::memory_order_relaxed);
}

}
