// What the lobby asks the server for after a login.
#pragma once

// Once for each login, when the main screen is shown; again if the player left before the last batch.
void WaitDepotFinishToAskServerSomeInfoOneTime();
void AskServerSomeInfoAgain();   // after a lost line: what he had bought just then is in no answer
