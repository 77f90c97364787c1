// The tutorial.
#pragma once
#include <functional>
#include <string>

int ForcedGuideStep();        // the step that lets only its own layer be touched; 0: none
void StartTutorialBattle();   // its scene is there: the player's ship, enemies, what leads on
void EndTutorialBattle();     // its scene is left
void Congratulate(const std::string& story, std::function<void()> next);   // at a new rank; `next`: he has read it
void DoGuidTask(int id);                                                   // of the tutorial, from the console
void StartLobbyGuide();     // the main screen came up: what there is to learn may begin
bool IsLessonAhead();       // that will lead a newcomer out to sea at once
bool IsMainTaskGuiding();   // the guide to the main tasks leads the way; while it waits for a screen it leaves all free
