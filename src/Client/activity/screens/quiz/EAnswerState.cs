namespace Client;

public enum EAnswerState
{
    AS_Begin = 0,

    /// <summary>Judged, and the next question not asked yet.</summary>
    AS_Waiting = 1,
    AS_Ing = 2,
    AS_No_Left_Count = 3,
}
