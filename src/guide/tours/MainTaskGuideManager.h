// Tours of the lobby, step by step as the rules have them (StdProcess, StdSteps). One runs at a time. The server
// remembers how far it is; after a restart it goes on from the last step that waits in the lobby.
#pragma once

namespace MainTaskGuideManager {
bool IsOpenGuide();                                           // this player is shown around at all
void StartGuide(int guideProgress, bool isReStart = false);   // ends the one that runs
void StartNext(int guideProgress);                            // the same once that one is over; of several, the last
void ReStartJudgeGuide();                                     // goes on with what a restart has interrupted
bool IsGuiding();                                             // one runs
void CancelGuide();                                           // and none comes again on this device
}
