#pragma once

// Players who never pay live side by side, each in a process of his own, and the bot fights all their runs:
// what the rules ask for is measured on what a player really has on that day.
struct FoughtYears {
    int players = 3;
    int days = 60;
    int sessionsPerDay = 1;
    int fightsAtOnce = 4;
    int probes = 0;  // on some days, so many tries at the next chapter that leave no trace in his life

    // Prints what became of it. False when something went wrong.
    bool Live() const;
};
