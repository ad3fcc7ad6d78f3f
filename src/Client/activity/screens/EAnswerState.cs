namespace Client;

/// <summary>Where a quiz stands.</summary>
public enum EAnswerState
{
    AS_Begin = 0,
    AS_Waiting = 1,
    AS_Ing = 2,
    AS_No_Left_Count = 3,
}
